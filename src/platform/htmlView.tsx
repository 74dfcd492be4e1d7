import { WebView } from 'react-native-webview';

export type HtmlViewProps = {
  /** The accessible name. */
  title: string;
  /** The whole document. */
  html: string;
  /** Where the document came from; its relative addresses start there. */
  address: string;
  /** Whether the document's own scripts run. One that doesn't need them may keep nothing on the device either. */
  runsScripts: boolean;
  /** The learner follows a link that leads out of the document. The view itself never goes there. */
  onLink(address: string): void;
  /** The document can't be shown. */
  onFailure(description: string): void;
};

const withoutHash = (address: string): string => address.split('#')[0] ?? '';

/** Shows a document that the app has fetched. */
export function HtmlView({ title, html, address, runsScripts, onLink, onFailure }: HtmlViewProps) {
  const isInside = (target: string) => target === 'about:blank' || withoutHash(target) === withoutHash(address);
  return (
    <WebView
      accessibilityLabel={title}
      source={{ html, baseUrl: address }}
      // With a shorter list the view hands other schemes to the system by itself.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => {
        if (isInside(url)) return true;
        onLink(url);
        return false;
      }}
      javaScriptEnabled={runsScripts}
      domStorageEnabled={runsScripts}
      thirdPartyCookiesEnabled={false}
      allowFileAccess={false}
      setSupportMultipleWindows={false}
      mixedContentMode="compatibility"
      onError={({ nativeEvent }) => onFailure(nativeEvent.description)}
      onHttpError={({ nativeEvent }) => onFailure(nativeEvent.description)}
      style={{ backgroundColor: 'transparent' }}
    />
  );
}
