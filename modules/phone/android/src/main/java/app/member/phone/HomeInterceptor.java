package app.member.phone;

import java.io.IOException;
import okhttp3.HttpUrl;
import okhttp3.Interceptor;
import okhttp3.Request;
import okhttp3.Response;

/**
 * The system's client follows redirects to any host, and takes the member's token along. Here a redirect away from
 * the site leads pictures on without it. What the app asks or tells the site goes nowhere else.
 */
final class HomeInterceptor implements Interceptor {
  private static final String TOKEN = "accessToken";

  @Override
  public Response intercept(Chain chain) throws IOException {
    Request asked = chain.call().request();
    Request next = chain.request();
    if (isAtHome(next.url(), asked.url())) return chain.proceed(next);
    boolean isForSite = asked.header(TOKEN) != null && asked.header("appid") != null;
    if (next.body() != null || isForSite) throw new IOException("The site leads elsewhere");
    return chain.proceed(next.newBuilder().removeHeader(TOKEN).build());
  }

  private static boolean isAtHome(HttpUrl url, HttpUrl home) {
    boolean hasUsualPorts = isUsualPort(url) && isUsualPort(home);
    return url.host().equals(home.host())
        && (hasUsualPorts || url.port() == home.port())
        && (url.isHttps() || !home.isHttps());
  }

  private static boolean isUsualPort(HttpUrl url) {
    return url.port() == HttpUrl.defaultPort(url.scheme());
  }
}
