import ExpoModulesCore
import SDWebImage

/// The system takes the headers of a request along to wherever a redirect leads: a picture that the site has moved
/// elsewhere is loaded without the member's token.
final class HomePictureDownload: SDWebImageDownloaderOperation {
  override func urlSession(
    _ session: URLSession, task: URLSessionTask, willPerformHTTPRedirection response: HTTPURLResponse,
    newRequest request: URLRequest, completionHandler: @escaping (URLRequest?) -> Void
  ) {
    var next = request
    if !isAtHome(request.url, home: task.originalRequest?.url) {
      next.setValue(nil, forHTTPHeaderField: "accessToken")
    }
    completionHandler(next)
  }

  private func isAtHome(_ url: URL?, home: URL?) -> Bool {
    guard let url, let home, url.host?.lowercased() == home.host?.lowercased() else { return false }
    let hasUsualPorts = url.port == nil && home.port == nil
    return (hasUsualPorts || url.port == home.port) && (url.scheme == "https" || home.scheme != "https")
  }
}

/// Before the first picture: each downloader copies these settings when it is made.
public class HomePictures: ExpoAppDelegateSubscriber {
  public func application(
    _ application: UIApplication,
    didFinishLaunchingWithOptions launchOptions: [UIApplication.LaunchOptionsKey: Any]? = nil
  ) -> Bool {
    SDWebImageDownloaderConfig.default.operationClass = HomePictureDownload.self
    return false
  }
}
