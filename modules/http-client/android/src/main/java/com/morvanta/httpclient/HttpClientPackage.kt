package com.morvanta.httpclient

import android.app.Application
import android.content.Context
import com.facebook.react.modules.network.OkHttpClientProvider
import expo.modules.core.interfaces.ApplicationLifecycleListener
import expo.modules.core.interfaces.Package
import java.util.concurrent.TimeUnit
import okhttp3.Dispatcher
import okhttp3.Interceptor
import okhttp3.RequestBody
import okio.BufferedSink

/** Sets the client of all requests before the first module asks for it, and keeps it. */
class HttpClientPackage : Package {
  override fun createApplicationLifecycleListeners(context: Context): List<ApplicationLifecycleListener> =
    listOf(object : ApplicationLifecycleListener {
      override fun onCreate(application: Application) {
        OkHttpClientProvider.setOkHttpClientFactory {
          // Made without a context it has no cache: answers on disk would outlive their account.
          OkHttpClientProvider.createClientBuilder()
            // A connection can die unnoticed with its network: every request on it would hang.
            .pingInterval(10, TimeUnit.SECONDS)
            // Without a limit, a host's address that is silent is never given up for its next one.
            .connectTimeout(10, TimeUnit.SECONDS)
            // All requests go to one host. By default five that hang would hold back the next command.
            .dispatcher(Dispatcher().apply { maxRequestsPerHost = maxRequests })
            .addInterceptor(sendBodiesOnce)
            .build()
        }
      }
    })
}

private val sendBodiesOnce = Interceptor { chain ->
  val request = chain.request()
  val body = request.body
  chain.proceed(
    if (body == null) request
    else request.newBuilder().method(request.method, SentOnce(body)).build()
  )
}

/** When its connection breaks before the answer, the client would send any other body again. */
private class SentOnce(private val body: RequestBody) : RequestBody() {
  override fun contentType() = body.contentType()

  override fun contentLength() = body.contentLength()

  override fun writeTo(sink: BufferedSink) = body.writeTo(sink)

  override fun isOneShot() = true
}
