package app.member.phone

import android.content.Context
import java.io.File

/** The text of the exception that ended the app, kept for its next start. */
internal object LastCrash {
  private fun file(context: Context) = File(context.filesDir, "last-crash.txt")

  fun watch(context: Context) {
    val usual = Thread.getDefaultUncaughtExceptionHandler()
    Thread.setDefaultUncaughtExceptionHandler { thread, error ->
      runCatching { file(context).writeText(error.stackTraceToString()) }
      // A downloaded bundle that brings the app down must not do so at every start.
      runCatching { SwitchedBundle.set(context, null) }
      usual?.uncaughtException(thread, error)
    }
  }

  fun take(context: Context): String? {
    val file = file(context)
    if (!file.exists()) return null
    return file.readText().also { file.delete() }
  }
}
