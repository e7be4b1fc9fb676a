package app.member.phone

import android.app.Application
import android.content.Context
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactNativeHostHandler

class PhonePackage : Package {
  override fun createApplicationLifecycleListeners(context: Context) = listOf(
    object : ApplicationLifecycleListener {
      override fun onCreate(application: Application) = LastCrash.watch(application)
    }
  )

  override fun createReactNativeHostHandlers(context: Context) = listOf(
    object : ReactNativeHostHandler {
      override fun getJSBundleFile(useDeveloperSupport: Boolean) = SwitchedBundle.get(context)
    }
  )
}
