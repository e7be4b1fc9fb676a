import ExpoModulesCore

/// The text of the exception that ended the app, kept for its next start.
enum LastCrash {
  private static let file = FileManager.default
    .urls(for: .applicationSupportDirectory, in: .userDomainMask)[0]
    .appendingPathComponent("last-crash.txt")

  static func keep(_ exception: NSException) {
    let lines = ["\(exception.name.rawValue): \(exception.reason ?? "")"] + exception.callStackSymbols
    try? FileManager.default.createDirectory(
      at: file.deletingLastPathComponent(), withIntermediateDirectories: true)
    try? lines.joined(separator: "\n").write(to: file, atomically: true, encoding: .utf8)
  }

  static func take() -> String? {
    guard let text = try? String(contentsOf: file, encoding: .utf8) else { return nil }
    try? FileManager.default.removeItem(at: file)
    return text
  }
}

/// The handler that was there before ours; the system wants a plain function without a context.
private var usualHandler: (@convention(c) (NSException) -> Void)?

public class CrashKeeper: ExpoAppDelegateSubscriber {
  public func application(
    _ application: UIApplication,
    didFinishLaunchingWithOptions launchOptions: [UIApplication.LaunchOptionsKey: Any]? = nil
  ) -> Bool {
    usualHandler = NSGetUncaughtExceptionHandler()
    NSSetUncaughtExceptionHandler { exception in
      LastCrash.keep(exception)
      // A downloaded bundle that brings the app down must not do so at every start.
      SwitchedBundle.set(nil)
      usualHandler?(exception)
    }
    return false
  }
}
