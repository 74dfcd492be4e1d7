/*
 * Turns an error caught at start into a component without props, which closes over that error and
 * can be mounted like any other. Below two fixed sentences stands the error's own message,
 * selectable so that the learner can copy it.
 */
import { ScrollView, Text } from 'react-native';
import { roles } from './app/theme/roles';

/** Shown when the app's configuration is missing or wrong, so it uses no configuration itself. */
export const startFailure = (error: unknown) =>
  function StartFailure() {
    // With `flexGrow` a short text fills the screen and is centred, while a long message can still
    // grow and scroll.
    return (
      <ScrollView contentContainerStyle={{ flexGrow: 1, justifyContent: 'center', padding: 32, gap: 12 }}>
        <Text role="heading" style={{ fontSize: 22, fontWeight: '700', color: roles.mainText.light }}>
          Lexivo 无法启动
        </Text>
        <Text style={{ fontSize: 15, lineHeight: 22, color: roles.quiet.light }}>
          应用的配置不完整，请联系我们或重新安装。
        </Text>
        <Text selectable style={{ fontSize: 13, lineHeight: 20, color: roles.wrong.light }}>
          {error instanceof Error ? error.message : String(error)}
        </Text>
      </ScrollView>
    );
  };
