package app.member.phone

import java.io.IOException
import java.net.ProtocolException
import java.net.Socket
import java.net.SocketTimeoutException
import okhttp3.Interceptor
import okhttp3.OkHttpClient
import okhttp3.Protocol
import okhttp3.Response
import okhttp3.internal.http2.ConnectionShutdownException
import okhttp3.internal.http2.ErrorCode
import okhttp3.internal.http2.StreamResetException

private const val KEPT_CONNECTIONS = 5 // as many as the client's pool holds

// The client repeats nothing that ends with a ProtocolException.
private class MayHaveArrived(override val cause: IOException) : ProtocolException(cause.message)
private class ClosedMeanwhile : ProtocolException("The site has closed the connection")

/**
 * When a kept connection breaks, the client sends the request again, though the site may have taken it. Of a write the
 * script has to hear instead: it looks what has arrived. The client's own switches go too far: without its retries a site's
 * second address is never tried, and a body that may be sent only once follows no redirect.
 */
fun OkHttpClient.Builder.sendWritesOnce(): OkHttpClient.Builder =
  addInterceptor(Interceptor(::overOpenConnection)).addNetworkInterceptor(Interceptor(::sendOnce))

private fun overOpenConnection(chain: Interceptor.Chain): Response {
  repeat(KEPT_CONNECTIONS) {
    try {
      return chain.proceed(chain.request())
    } catch (_: ClosedMeanwhile) {
      // Nothing has left yet.
    }
  }
  return chain.proceed(chain.request())
}

private fun sendOnce(chain: Interceptor.Chain): Response {
  val request = chain.request()
  if (request.method == "GET" || request.method == "HEAD") return chain.proceed(request)
  // Hosts close idle connections after five seconds, and the client looks only after ten. HTTP/2 hears of it by itself.
  val socket = chain.connection()?.takeIf { it.protocol() == Protocol.HTTP_1_1 }?.socket()
  if (socket != null && !isOpen(socket, chain.readTimeoutMillis())) {
    socket.close()
    throw ClosedMeanwhile()
  }
  try {
    return chain.proceed(request)
  } catch (error: IOException) {
    throw if (wasTurnedAway(error)) error else MayHaveArrived(error)
  }
}

/** An open connection is silent until it is asked something. */
private fun isOpen(socket: Socket, usualTimeout: Int): Boolean = try {
  socket.soTimeout = 1 // ms
  socket.getInputStream().read()
  false
} catch (_: SocketTimeoutException) {
  socket.soTimeout = usualTimeout
  true
} catch (_: IOException) {
  false
}

/** HTTP/2 tells which requests the site hasn't begun with. */
private fun wasTurnedAway(error: IOException) =
  error is ConnectionShutdownException || (error is StreamResetException && error.errorCode == ErrorCode.REFUSED_STREAM)
