import android.net.Uri;
import android.webkit.WebResourceRequest;
import android.webkit.WebResourceResponse;
import android.webkit.WebView;
import com.getcapacitor.Bridge;
import com.getcapacitor.BridgeWebViewClient;

/**
 * Capacitor's HTTP service sends the resident's cookies along, and answers under every host. The app shows strangers' pages in frames:
 * here only its own pages get an answer that they can read.
 */
class AppWebViewClient extends BridgeWebViewClient {
    private final String appHost;

    AppWebViewClient(Bridge bridge) {
        super(bridge);
        appHost = Uri.parse(bridge.getAppUrl()).getAuthority();
    }

    @Override
    public WebResourceResponse shouldInterceptRequest(WebView view, WebResourceRequest request) {
        Uri url = request.getUrl();
        String path = url.getPath();
        if (path == null || !path.startsWith(Bridge.CAPACITOR_HTTP_INTERCEPTOR_START)) return super.shouldInterceptRequest(view, request);
        if (!appHost.equals(url.getAuthority())) return null;
        WebResourceResponse reply = super.shouldInterceptRequest(view, request);
        if (reply != null) reply.getResponseHeaders().keySet().removeIf("Access-Control-Allow-Origin"::equalsIgnoreCase);
        return reply;
    }
}
