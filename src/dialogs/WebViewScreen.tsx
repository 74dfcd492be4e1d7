import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { SafeAreaView } from '@/app/components/safeArea';
import { whenPressed } from '@/app/components/whenPressed';
import { env } from '@/app/config/env';
import type { RouteProps } from '@/app/navigation';
import { getUserFriendlyErrorMessage } from '@/app/requests/errorWording';
import { useAppTheme } from '@/app/theme/themes';
import { toText } from '@/app/values/values';
import { PageView, type PageKind } from './pages/PageView';
import { originOf, readableHead } from './pages/htmlPage';

const ownPages: PageKind = {
  origins: [env.LEGAL_BASE_URL, env.STATIC_BASE_URL, env.MEDIA_BASE_URL].map(originOf),
  runsScripts: true,
  head: () => readableHead('html, body { margin: 0; padding: 0; background: #fff !important }', ', viewport-fit=cover'),
  loadingText: '页面加载中...',
  log: { load: 'WebView page load error:', view: 'WebView render error:' },
  explain: (error) => getUserFriendlyErrorMessage(error, '页面加载失败，请检查网络后重试'),
};

/** The back button leaves the web page at once, even after the learner has followed links. */
export function WebViewScreen({ navigation, route }: RouteProps<'WebView'>) {
  const { colors } = useAppTheme();
  const title = toText(route.params?.title) || '网页浏览';
  const url = toText(route.params?.url);
  const [followed, setFollowed] = useState({ from: url, address: url });

  function leave(): void {
    if (navigation.canGoBack()) navigation.goBack();
    else navigation.navigate('Main', { screen: 'Home' });
  }

  return (
    <SafeAreaView style={{ backgroundColor: colors.surface }}>
      <View style={[styles.bar, { borderColor: colors.outlineVariant }]}>
        <Pressable role="button" aria-label="返回" onPress={leave} style={whenPressed(styles.side)}>
          <Icon name="chevron-left" size={28} color={colors.onSurface} />
        </Pressable>
        <Text role="heading" numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
          {title}
        </Text>
        <View style={styles.side} />
      </View>
      <PageView
        kind={ownPages}
        title={title}
        address={followed.from === url ? followed.address : url}
        onFollow={(address) => setFollowed({ from: url, address })}
      />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', height: 52, borderBottomWidth: StyleSheet.hairlineWidth },
  side: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, textAlign: 'center', fontSize: 17, lineHeight: 24, fontWeight: '600' },
});
