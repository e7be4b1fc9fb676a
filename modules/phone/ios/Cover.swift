import UIKit

/// Hides a locked app. What the script draws can't do that alone: documents and films in the system's own viewers lie
/// above it.
@MainActor
enum Cover {
  private static var window: UIWindow?

  static func show(_ isShown: Bool) {
    guard isShown else {
      window?.isHidden = true
      window = nil
      return
    }
    let scenes = UIApplication.shared.connectedScenes.compactMap { $0 as? UIWindowScene }
    guard window == nil, let scene = scenes.first else { return }
    let cover = UIWindow(windowScene: scene)
    cover.rootViewController = UIViewController()
    cover.rootViewController?.view = UIVisualEffectView(effect: UIBlurEffect(style: .systemThickMaterialDark))
    cover.windowLevel = .normal + 1  // below the app's alerts, one of which asks to unlock it
    cover.accessibilityViewIsModal = true
    cover.isHidden = false  // not the key window: a keyboard that is open belongs to the one below
    window = cover
  }
}
