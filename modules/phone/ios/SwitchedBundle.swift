import ExpoModulesCore

/// The script bundle that a test build runs in place of its own, until the app is updated.
enum SwitchedBundle {
  private static let key = "switched-bundle"

  static func set(_ path: String?) {
    let defaults = UserDefaults.standard
    guard let path else { return defaults.removeObject(forKey: key) }
    // Every installation of the app lies in a folder of its own.
    defaults.set(["path": path, "app": Bundle.main.bundlePath], forKey: key)
  }

  static func get() -> URL? {
    guard
      let stored = UserDefaults.standard.dictionary(forKey: key) as? [String: String],
      let path = stored["path"],
      stored["app"] == Bundle.main.bundlePath,
      FileManager.default.fileExists(atPath: path)
    else { return nil }
    return URL(fileURLWithPath: path)
  }
}

public class SwitchedBundleHandler: ExpoReactDelegateHandler {
  public override func bundleURL(reactDelegate: ExpoReactDelegate) -> URL? {
    SwitchedBundle.get()
  }
}
