#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/network/TextSocket.h"

namespace testing {

// A web server on this machine. It answers each path with the bytes that are set for it, and records the requests. A
// path without an answer never gets one.
struct HttpServer : base::Object {
  base::Ref<platform::ListeningSocket> listening = platform::listenOnThisMachine();
  std::map<std::string, std::string> mp_stPath_answer;
  std::vector<std::string> rgrequest;  // whole requests, with headers and bodies
  std::vector<base::Ref<platform::TextSocket>> rgsocket;

  HttpServer() { listening->accepted.add({this, &HttpServer::onAccepted}); }

  std::string url(std::string_view path) { return base::text("http://localhost:", listening->port(), path); }

  // Makes an HTTP answer.
  static std::string answerOf(std::string_view body, std::string_view status = "200 OK",
                              std::string_view headers = "") {
    return base::text("HTTP/1.1 ", status, "\r\nContent-Length: ", body.size(), "\r\n", headers,
                      "Connection: close\r\n\r\n", body);
  }

 private:
  void onAccepted(platform::TextSocket* socket) {
    rgsocket.push_back(socket);
    rgrequest.emplace_back();
    socket->received.add({this, &HttpServer::onReceived, rgsocket.size() - 1});
  }
  void onReceived(const std::size_t& isocket, std::string_view bytes) {
    std::string& request = rgrequest[isocket];
    request += bytes;
    std::size_t ibody = request.find("\r\n\r\n");
    if (ibody == std::string::npos) return;
    std::size_t ilength = request.find("Content-Length: ");
    std::size_t cbyte = ilength == std::string::npos ? 0 : std::stoul(request.substr(ilength + 16));
    if (request.size() < ibody + 4 + cbyte) return;
    std::size_t ipath = request.find('/');
    std::string path = request.substr(ipath, request.find_first_of(" ?", ipath) - ipath);
    auto answer = mp_stPath_answer.find(path);
    if (answer == mp_stPath_answer.end()) return;
    rgsocket[isocket]->send(answer->second);
    rgsocket[isocket]->closeAfterSending();
  }
};

}  // namespace testing
