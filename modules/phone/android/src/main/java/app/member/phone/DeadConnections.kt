package app.member.phone

import android.net.ConnectivityManager
import android.net.Network
import android.net.NetworkCapabilities.NET_CAPABILITY_VALIDATED
import java.io.IOException
import java.util.Collections
import java.util.WeakHashMap
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.Response
import okhttp3.internal.connection.RealConnection

private const val LONG_WAIT = 20_000_000_000 // ns

/**
 * HTTP/2 sends all requests over one connection, and keeps to it when it has died in silence, as at a change of network.
 * Pings would tell, but on a weak line they wait behind uploads, which then end with the connection. So requests take a
 * new one as soon as the phone has a new network, and after a request that has waited long for nothing.
 */
fun OkHttpClient.Builder.leaveDeadConnections(phone: ConnectivityManager): OkHttpClient.Builder {
  val connections = Connections(phone)
  // Some phones refuse, by a fault of their makers. There the wait alone tells.
  runCatching { phone.registerDefaultNetworkCallback(connections) }
  return addNetworkInterceptor(connections)
}

private class Connections(private val phone: ConnectivityManager) :
  ConnectivityManager.NetworkCallback(), Interceptor {
  private val used = Collections.newSetFromMap(WeakHashMap<RealConnection, Boolean>())
  private var network: Network? = null

  override fun intercept(chain: Interceptor.Chain): Response {
    val connection = chain.connection() as RealConnection
    synchronized(used) { used.add(connection) }
    val began = System.nanoTime()
    try {
      return chain.proceed(chain.request())
    } catch (error: IOException) {
      if (System.nanoTime() - began > LONG_WAIT) connection.noNewExchanges = true
      throw error
    }
  }

  /** Called with the present network at first. */
  override fun onAvailable(network: Network) {
    val left = this.network
    this.network = network
    if (left == null || left == network) return
    // Mobile data often works on beside Wi-Fi: what is under way there may end.
    val worksOn = phone.getNetworkCapabilities(left)?.hasCapability(NET_CAPABILITY_VALIDATED) == true
    synchronized(used) {
      used.forEach { if (worksOn) it.noNewExchanges = true else it.cancel() }
      used.clear()
    }
  }
}
