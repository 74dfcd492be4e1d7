import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from 'react-native-paper';
import { SafeAreaView } from '@/app/components/safeArea';
import { env } from '@/app/config/env';
import { request } from '@/app/requests/request';
import { useAppTheme } from '@/app/theme/themes';
import { useThemeStore } from '@/app/theme/useThemeStore';

/** The first page: the app's name, and whether its services answer. */
export function AppNavigator() {
  const { colors } = useAppTheme();
  const toggleTheme = useThemeStore((state) => state.toggleTheme);
  const [services, setServices] = useState('正在连接服务…');
  useEffect(() => {
    request(`${env.STATIC_BASE_URL}/version.json`).then(
      ({ ok }) => setServices(ok ? '服务已连接' : '服务没有响应'),
      () => setServices('无法连接服务，请检查网络'),
    );
  }, []);
  return (
    <SafeAreaView style={{ backgroundColor: colors.background }}>
      <View style={styles.page}>
        <Text role="heading" style={[styles.name, { color: colors.primary }]}>
          Lexivo
        </Text>
        <Text style={{ color: colors.onSurfaceVariant }}>{services}</Text>
        <Button icon="theme-light-dark" mode="outlined" onPress={toggleTheme}>
          切换主题
        </Button>
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  name: { fontFamily: 'Fredoka-Regular', fontSize: 48 },
});
