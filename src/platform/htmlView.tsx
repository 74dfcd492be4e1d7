import { WebView } from 'react-native-webview';

export type HtmlViewProps = {
  title: string;
  html: string;
  /** Relative links in the document refer to this address. */
  address: string;
  /** Without scripts, the document can't store anything on the device either. */
  runsScripts: boolean;
  /** The learner has tapped a link to another page, which the view doesn't open. */
  onLink(address: string): void;
  onFailure(description: string): void;
};

const withoutHash = (address: string): string => address.split('#')[0] ?? '';

export function HtmlView({ title, html, address, runsScripts, onLink, onFailure }: HtmlViewProps) {
  const isInside = (target: string) => target === 'about:blank' || withoutHash(target) === withoutHash(address);
  return (
    <WebView
      accessibilityLabel={title}
      source={{ html, baseUrl: address }}
      // Lists all addresses, since Android opens an unlisted one without asking `onShouldStartLoadWithRequest`.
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
