package app.member.phone

import android.app.Activity
import android.app.Application
import android.os.Build
import android.os.Bundle
import android.view.WindowManager

/** Before Android 13 a picture left out of the list of running apps is one that nobody can take at all. */
fun hide(activity: Activity, isHidden: Boolean) {
  if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) {
    activity.setRecentsScreenshotEnabled(!isHidden)
  } else if (isHidden) {
    activity.window.addFlags(WindowManager.LayoutParams.FLAG_SECURE)
  } else {
    activity.window.clearFlags(WindowManager.LayoutParams.FLAG_SECURE)
  }
}

/**
 * A film in full screen is a screen of its own, above the one that the lock covers, and the script rests behind it.
 * While the app may be locked it is hidden like the rest, and ends when the member goes elsewhere.
 */
object FilmWatch : Application.ActivityLifecycleCallbacks {
  private const val FILM = "expo.modules.video.FullscreenPlayerActivity"
  private var isOn = false

  fun set(application: Application, isWanted: Boolean) {
    if (isWanted == isOn) return
    isOn = isWanted
    if (isWanted) {
      application.registerActivityLifecycleCallbacks(this)
    } else {
      application.unregisterActivityLifecycleCallbacks(this)
    }
  }

  private fun isFilm(activity: Activity) = activity.javaClass.name == FILM

  override fun onActivityCreated(activity: Activity, state: Bundle?) {
    if (isFilm(activity)) hide(activity, true)
  }

  override fun onActivityStopped(activity: Activity) {
    if (isFilm(activity) && !activity.isChangingConfigurations) activity.finish()
  }

  override fun onActivityStarted(activity: Activity) = Unit
  override fun onActivityResumed(activity: Activity) = Unit
  override fun onActivityPaused(activity: Activity) = Unit
  override fun onActivitySaveInstanceState(activity: Activity, state: Bundle) = Unit
  override fun onActivityDestroyed(activity: Activity) = Unit
}
