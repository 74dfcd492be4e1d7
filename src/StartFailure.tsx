import { ScrollView, Text } from 'react-native';

/** A screen that stands on nothing of the app's own, since that is what failed. */
export const startFailure = (error: unknown) =>
  function StartFailure() {
    return (
      <ScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: 32, gap: 12 }}>
        <Text role="heading" style={{ fontSize: 22, fontWeight: '700', color: '#7C3AED' }}>
          Lexivo 无法启动
        </Text>
        <Text style={{ fontSize: 15, lineHeight: 22, color: '#4B5563' }}>应用的配置不完整，请联系我们或重新安装。</Text>
        <Text selectable style={{ fontSize: 13, lineHeight: 20, color: '#B3261E' }}>
          {error instanceof Error ? error.message : String(error)}
        </Text>
      </ScrollView>
    );
  };
