import { WebView } from 'react-native-webview';

export type HtmlViewProps = {
  /** The view's name for screen readers. */
  title: string;
  html: string;
  /** The document's own address, to which its relative links refer. */
  address: string;
  /** Whether the document may run scripts. Without them it can't store anything on the device either. */
  runsScripts: boolean;
  /** The learner has tapped a link to another page. The view doesn't open it. */
  onLink(address: string): void;
  onFailure(description: string): void;
};

const withoutHash = (address: string): string => address.split('#')[0] ?? '';

/** Shows an HTML document that the app has downloaded. */
export function HtmlView({ title, html, address, runsScripts, onLink, onFailure }: HtmlViewProps) {
  const isInside = (target: string) => target === 'about:blank' || withoutHash(target) === withoutHash(address);
  return (
    <WebView
      accessibilityLabel={title}
      source={{ html, baseUrl: address }}
      // With '*', the view asks `onShouldStartLoadWithRequest` about every address. Addresses that don't match this
      // list would go straight to the system.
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
