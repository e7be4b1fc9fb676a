package app.member.phone

import android.graphics.Typeface
import android.provider.Settings
import com.facebook.react.common.assets.ReactFontManager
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

    AsyncFunction("hideInRunningApps") { isHidden: Boolean ->
      val activity = appContext.throwingActivity
      hide(activity, isHidden)
      FilmWatch.set(activity.application, isHidden)
    }.runOnQueue(Queues.MAIN)

    AsyncFunction("takeLastCrash") {
      LastCrash.take(context)
    }

    AsyncFunction("switchBundle") { path: String? ->
      SwitchedBundle.set(context, path)
    }

    AsyncFunction("addFont") { name: String, path: String ->
      ReactFontManager.getInstance().addCustomFont(name, Typeface.createFromFile(path))
    }

    AsyncFunction("unpack") { archive: String, folder: String ->
      unpack(File(archive), File(folder))
    }
  }
}
