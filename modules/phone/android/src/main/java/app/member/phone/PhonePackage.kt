package app.member.phone

import android.app.Application
import android.content.Context
import android.net.ConnectivityManager
import com.facebook.react.modules.network.OkHttpClientFactory
import com.facebook.react.modules.network.OkHttpClientProvider
import com.facebook.react.modules.network.ReactCookieJarContainer
import com.facebook.react.modules.websocket.WebSocketModule
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import expo.modules.core.interfaces.ReactNativeHostHandler
import java.util.concurrent.TimeUnit
import okhttp3.Dispatcher

/**
 * For the script's requests, for pictures and for downloads, which get a client each. All share one cache: no two may
 * use its folder. Each has a queue of its own, since only five requests of a queue go to one site at a time: what a
 * member asks for would wait for all pictures.
 */
private fun setUpClients(context: Context) {
  val common by lazy {
    OkHttpClientProvider.createClientBuilder(context)
      .addNetworkInterceptor(HomeInterceptor())
      .sendWritesOnce()
      .leaveDeadConnections(context.getSystemService(ConnectivityManager::class.java))
      .build()
  }
  OkHttpClientProvider.setOkHttpClientFactory(
    OkHttpClientFactory {
      common.newBuilder().cookieJar(ReactCookieJarContainer()).dispatcher(Dispatcher()).build()
    }
  )
  // Live messages have a connection of their own, where no upload holds up a ping.
  WebSocketModule.setCustomClientBuilder { it.pingInterval(20, TimeUnit.SECONDS) }
}

class PhonePackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> = listOf(
    object : ApplicationLifecycleListener {
      override fun onCreate(application: Application) {
        LastCrash.watch(application)
        setUpClients(application)
      }
    }
  )

  override fun createReactNativeHostHandlers(context: Context): List<ReactNativeHostHandler> = listOf(
    object : ReactNativeHostHandler {
      override fun getJSBundleFile(useDeveloperSupport: Boolean): String? = SwitchedBundle.get(context)

      // As long as nobody handles them, React's exceptions end the app. With a handler, that is the handler's task.
      override fun onReactInstanceException(useDeveloperSupport: Boolean, exception: Exception) = throw exception
    }
  )
}
