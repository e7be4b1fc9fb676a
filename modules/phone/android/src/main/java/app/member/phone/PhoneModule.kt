package app.member.phone

import android.os.Build
import android.provider.Settings
import android.view.WindowManager
import expo.modules.kotlin.exception.Exceptions
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition
import java.io.File

/** What the app needs of a phone and no kit offers. */
class PhoneModule : Module() {
  private val context
    get() = appContext.reactContext ?: throw Exceptions.ReactContextLost()

  override fun definition() = ModuleDefinition {
    Name("Phone")

    AsyncFunction("isAutoRotateOn") {
      Settings.System.getInt(context.contentResolver, Settings.System.ACCELEROMETER_ROTATION, 1) == 1
    }

    // Before Android 13 a picture left out of the list of running apps is one that nobody can take at all.
    AsyncFunction("hideInRunningApps") { isHidden: Boolean ->
      val activity = appContext.throwingActivity
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) {
        activity.setRecentsScreenshotEnabled(!isHidden)
      } else if (isHidden) {
        activity.window.addFlags(WindowManager.LayoutParams.FLAG_SECURE)
      } else {
        activity.window.clearFlags(WindowManager.LayoutParams.FLAG_SECURE)
      }
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("takeLastCrash") {
      LastCrash.take(context)
    }

    AsyncFunction("switchBundle") { path: String? ->
      SwitchedBundle.set(context, path)
    }

    AsyncFunction("unpack") { archive: String, folder: String ->
      unpack(File(archive), File(folder))
    }
  }
}
