import WebKit

/// On iOS every frame can post to Capacitor's bridge, and the app shows strangers' pages in frames.
/// This lets only the app itself call the plug-ins, as Android does.
class AppViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        guard let webView = webView, let bridge = webView.navigationDelegate as? WKScriptMessageHandler else { return }
        let controller = webView.configuration.userContentController
        controller.removeScriptMessageHandler(forName: "bridge")
        controller.add(MainFrameOnly(bridge), name: "bridge")
    }
}

private class MainFrameOnly: NSObject, WKScriptMessageHandler {
    private weak var bridge: WKScriptMessageHandler?

    init(_ bridge: WKScriptMessageHandler) {
        self.bridge = bridge
    }

    func userContentController(_ controller: WKUserContentController, didReceive message: WKScriptMessage) {
        if message.frameInfo.isMainFrame { bridge?.userContentController(controller, didReceive: message) }
    }
}
