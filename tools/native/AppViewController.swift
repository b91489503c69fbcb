import WebKit

class AppViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        letOnlyTheAppCallPlugIns()
        keepOutOfBackups()
    }

    /// On iOS every frame can post to Capacitor's bridge, and the app shows strangers' pages in frames.
    /// Android's bridge hears only the app itself.
    private func letOnlyTheAppCallPlugIns() {
        guard let webView = webView, let bridge = webView.navigationDelegate as? WKScriptMessageHandler else { return }
        let controller = webView.configuration.userContentController
        controller.removeScriptMessageHandler(forName: "bridge")
        controller.add(MainFrameOnly(bridge), name: "bridge")
    }

    /// The web view's folder holds the sign-in and the door keys.
    private func keepOutOfBackups() {
        guard var folder = FileManager.default.urls(for: .libraryDirectory, in: .userDomainMask).first else { return }
        folder.appendPathComponent("WebKit", isDirectory: true)
        var values = URLResourceValues()
        values.isExcludedFromBackup = true
        try? FileManager.default.createDirectory(at: folder, withIntermediateDirectories: true)
        try? folder.setResourceValues(values)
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
