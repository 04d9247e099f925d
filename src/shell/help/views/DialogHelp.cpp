#include "shell/help/views/DialogHelp.h"

#include "display/buttons/ButtonText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/help/mavs/MavHelp.h"

namespace shell {

namespace dialogHelp_cpp {

Ref<StyleText> styleBody(double size) {
  return KstyleDialog::Standard->styleTitle()
      ->clone()
      .size(size)
      .leading(3)
      .ktypeface(Ktypeface::AllerRegular)
      .finish();
}

struct DialogAboutLiveHelp : DialogView {
  explicit DialogAboutLiveHelp(Autocleaner* owner)
      : DialogView(owner, KstyleDialog::Standard, nullptr, 1530, 1080, LS("qy.shell.about_live_help.title")) {
    spriteContent()->addChild(mkLabel(LS("qy.shell.about_live_help.text"), styleBody(40), widthContent()));
    addConfirmButton(LS("qy.shell.about_live_help.button"));
  }
};

}  // namespace dialogHelp_cpp

DialogHelp::DialogHelp(Autocleaner* owner, MavHelp* mav)
    : DialogView(owner, KstyleDialog::Standard, nullptr, 1530, 1080, LS("qy.shell.help.title")), m_mav(mav) {
  addBand(0, "helppage", LS("qy.shell.help.content.top_title"), LS("qy.shell.help.content.top_text"),
          &MavHelp::command_openHelpPage);
  addBand(1, "zvu", LS("qy.shell.help.content.middle_title"), LS("qy.shell.help.content.middle_text"),
          &MavHelp::command_openZVU);
  // The third band is for members only. It reaches into the dialog's bottom margin, so without it the dialog is lower
  // by that margin, too.
  if (!Pcache::playerMe()->fMember()) {
    resizeContent(widthContent(), heightContent() * 2 / 3 - style()->marginBottom());
    return;
  }
  Ref<Label> title = addBand(2, "livechat", LS("qy.shell.help.content.bottom_title"),
                             LS("qy.shell.help.content.bottom_text"), &MavHelp::command_openLiveChat);
  Ref<Button> buttonAbout =
      mkButton(style()->styleButtonHelp(), nullptr, 90, 90, {this, &DialogHelp::showAboutLiveHelp});
  buttonAbout->setName("about_live_help");
  buttonAbout->setX(title->x() + title->width() + 20);
  Layr::centerY(title, buttonAbout, spriteContent());
}

Ref<Label> DialogHelp::addBand(int iband, std::string_view nameIcon, const FString& stTitle, const FString& stText,
                               Command command) {
  Container* content = spriteContent();
  Ref<glaze::Quad> band = mkQuad(widthContent(), heightContent() / 3, 0xFFFFFF, 0.1);
  band->setY(iband * (band->height() + style()->marginBottom()));
  content->addChild(band);

  Ref<ImageX> icon = mkImage(text("features/video_tutorials_zvu/icons/help_", nameIcon));
  icon->setX(30);
  Ref<ButtonText> button = mkButtonText(style()->styleButtonConfirm(), LS("qy.shell.help.button"), 300, 150,
                                        {this, &DialogHelp::onBand, command});
  button->setName(std::string(nameIcon));
  button->setX(1200);
  Layr::centerY(band, {icon, button}, content);

  Ref<Label> title = mkLabel(stTitle, style()->styleTitle()->clone().size(90).finish());
  Ref<Label> label = mkLabel(stText, dialogHelp_cpp::styleBody(50), 850);
  Layr::listV(Krefpt::Top, band->y() + 5, {title, label}, content);
  Layr::alignX(Krefpt::Left, 350, {title, label});
  return title;
}

void DialogHelp::onBand(Command command) {
  close();
  (m_mav->*command)();
}

void DialogHelp::showAboutLiveHelp() {
  make<dialogHelp_cpp::DialogAboutLiveHelp>(this)->showModal(Kmodal::Shell);
}

}  // namespace shell
