package app.member.phone

import android.annotation.SuppressLint
import android.content.Context
import java.io.File

/** The script bundle that a test build runs in place of its own, until the app is updated. */
internal object SwitchedBundle {
  private fun store(context: Context) = context.getSharedPreferences("switched-bundle", Context.MODE_PRIVATE)

  private fun installedAt(context: Context) =
    context.packageManager.getPackageInfo(context.packageName, 0).lastUpdateTime

  // Written at once: the app restarts or ends right after.
  @SuppressLint("ApplySharedPref")
  fun set(context: Context, path: String?) {
    val edit = store(context).edit().clear()
    if (path != null) edit.putString("path", path).putLong("installedAt", installedAt(context))
    edit.commit()
  }

  fun get(context: Context): String? {
    val store = store(context)
    val path = store.getString("path", null) ?: return null
    val isOfThisApp = store.getLong("installedAt", 0) == installedAt(context)
    return path.takeIf { isOfThisApp && File(it).isFile }
  }
}
