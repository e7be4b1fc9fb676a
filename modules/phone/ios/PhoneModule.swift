import ExpoModulesCore

/// What the app needs of a phone and no kit offers.
public class PhoneModule: Module {
  public func definition() -> ModuleDefinition {
    Name("Phone")

    // iPhones don't tell whether the member has locked the rotation.
    AsyncFunction("isAutoRotateOn") { () -> Bool in
      true
    }

    AsyncFunction("hideInRunningApps") { (isHidden: Bool) in
      MainActor.assumeIsolated { Cover.show(isHidden) }
    }.runOnQueue(.main)

    AsyncFunction("takeLastCrash") { () -> String? in
      LastCrash.take()
    }

    AsyncFunction("switchBundle") { (path: String?) in
      SwitchedBundle.set(path)
    }

    AsyncFunction("unpack") { (archive: String, folder: String) in
      try unpack(URL(fileURLWithPath: archive), into: URL(fileURLWithPath: folder))
    }
  }
}
