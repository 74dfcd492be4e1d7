import { StyleSheet, Text, View } from 'react-native';
import { Button } from 'react-native-paper';
import { useLayer } from '@/app/screen/useLayer';
import { useAppTheme } from '@/app/theme/themes';

// Stands in until the legal pages are shown.

type LegalPageProps = { visible: boolean; onClose: () => void };

const legalPage = (title: string) =>
  function LegalPage({ visible, onClose }: LegalPageProps) {
    const { colors } = useAppTheme();
    useLayer(visible, onClose);
    if (!visible) return null;
    return (
      <View role="dialog" aria-label={title} style={[styles.page, { backgroundColor: colors.background }]}>
        <Text style={{ color: colors.onBackground }}>{title}正在准备中。</Text>
        <Button mode="contained" onPress={onClose}>
          关闭
        </Button>
      </View>
    );
  };

export const ServiceTermsDialog = legalPage('服务协议');
export const PrivacyPolicyDialog = legalPage('隐私政策');

const styles = StyleSheet.create({
  page: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 24 },
});
