/*
 * Shows legal texts in dialogs that share one card with a header, a scrolling body and a button to
 * close. Texts that ship with the app are drawn as paragraphs, while the privacy policy is a web
 * page inside PageView. The address in the viewer's state decides both the page and the title, and
 * following a link replaces that address.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Button } from 'react-native-paper';
import { DialogCard } from '@/app/components/DialogCard';
import { DialogHeader } from '@/app/components/DialogHeader';
import { DialogWindow } from '@/app/components/DialogWindow';
import { getUserFriendlyErrorMessage, statusOf } from '@/app/requests/errorWording';
import { useWindow } from '@/app/screen/useWindow';
import { useAppTheme } from '@/app/theme/themes';
import { env } from '@/app/config/env';
import { PAGE_TITLES, POLICY_PAGES, policyPageAt, withThemeParam } from './legal/privacyPages';
import { serviceTerms } from './legal/serviceTerms';
import { PageView, type PageKind } from './pages/PageView';
import { originOf, readableHead } from './pages/htmlPage';
import type { LayerProps } from '@/app/components/withAsyncContent';

export const ServiceTermsDialog = (props: LayerProps) => (
  <PolicyDialog {...props} title="服务条款" paragraphs={serviceTerms} />
);

type PolicyDialogProps = LayerProps & { title: string; paragraphs?: readonly string[] };

/**
 * The card grows with its text up to 82% of the window, for example 656 of 800, and the text
 * scrolls beyond that. Each paragraph's text is also its React key, so a list must not contain the
 * same paragraph twice.
 */
export function PolicyDialog({ visible, onClose, title, paragraphs = [] }: PolicyDialogProps) {
  const { height } = useWindow();
  return (
    <DialogWindow visible={visible} title={title} onClose={onClose}>
      <Card title={title} onClose={onClose} size={{ maxWidth: 760, maxHeight: height * 0.82 }}>
        <ScrollView tabIndex={0} style={styles.paragraphs} contentContainerStyle={styles.paragraphsContent}>
          {paragraphs.map((paragraph) => (
            <Paragraph key={paragraph}>{paragraph}</Paragraph>
          ))}
        </ScrollView>
      </Card>
    </DialogWindow>
  );
}

/** Shows a text between two pairs of asterisks (**…**) in bold. */
function Paragraph({ children }: { children: string }) {
  // The group in the pattern makes split keep the bold parts, and they land at the odd indexes: "a
  // **b** c" gives "a ", "**b**" and " c". A text that starts in bold gives an empty string first,
  // so the rule still holds. The slice takes off the asterisks.
  const { colors } = useAppTheme();
  return (
    <Text style={[styles.paragraph, { color: colors.onSurfaceVariant }]}>
      {children.split(/(\*\*[^*]+\*\*)/).map((run, index) =>
        index % 2 ? (
          <Text key={index} style={[styles.strong, { color: colors.onSurface }]}>
            {run.slice(2, -2)}
          </Text>
        ) : (
          run
        ),
      )}
    </Text>
  );
}

/**
 * The page is limited to the origin of the configured legal address, and its scripts don't run.
 */
const legalPages: PageKind = {
  origins: [originOf(env.LEGAL_BASE_URL)],
  runsScripts: false,
  // The colours are marked !important because they have to win over the page's own styles.
  head: (dark) =>
    readableHead(
      dark
        ? `body { background: #0f1117 !important; color: #e2e8f0 !important } a { color: #818cf8 !important }
           ::-webkit-scrollbar { width: 6px } ::-webkit-scrollbar-track { background: transparent }
           ::-webkit-scrollbar-thumb { background: rgb(148 163 184 / 0.4); border-radius: 3px }
           ::-webkit-scrollbar-thumb:hover { background: rgb(148 163 184 / 0.6) }`
        : 'body { background: #ffffff !important; color: #1f2937 !important }',
    ),
  loadingText: '加载中...',
  log: { load: 'Privacy page load error:', view: 'WebView error:' },
  // An error with a status means that the service answered, so its own wording is used. Without a
  // status, the sentence points to the connection.
  explain: (error) => (statusOf(error) ? getUserFriendlyErrorMessage(error) : '加载失败，请检查网络连接'),
};

/** The policy's links open in the same dialog. */
export function PrivacyPolicyDialog({ visible, onClose }: LayerProps) {
  // The theme is the viewer's key, so a change of theme mounts a new viewer. This is needed
  // because the address contains the theme and is computed once, and it also takes the reader back
  // to the policy's first page.
  const { dark } = useAppTheme();
  return (
    <DialogWindow visible={visible} title={PAGE_TITLES.policy} onClose={onClose}>
      <PrivacyPolicyViewer key={String(dark)} dark={dark} onClose={onClose} />
    </DialogWindow>
  );
}

function PrivacyPolicyViewer({ dark, onClose }: { dark: boolean; onClose: () => void }) {
  const { height } = useWindow();
  const [address, setAddress] = useState(withThemeParam(POLICY_PAGES.policy, dark));
  // An address that isn't one of the known policy pages keeps the policy's title.
  const title = PAGE_TITLES[policyPageAt(address) ?? 'policy'];
  // The web page gets a fixed height, not just a maximum: a window of 800 gives 656, while one of
  // 500 gives 410, which is raised to 420.
  return (
    <Card title={title} onClose={onClose} size={{ maxWidth: 900, height: Math.max(height * 0.82, 420) }}>
      <PageView kind={legalPages} title={title} address={address} onFollow={setAddress} />
    </Card>
  );
}

type CardProps = { title: string; size: ViewStyle; onClose: () => void; children: ReactNode };

/**
 * The veil, the header and the button at the bottom all call the same onClose. The caller's size
 * decides whether the card has a fixed height or grows.
 */
function Card({ title, size, onClose, children }: CardProps) {
  const { colors } = useAppTheme();
  const line = { borderColor: colors.outlineVariant };
  return (
    <DialogCard sideMargin={16} style={size} onVeilPress={onClose}>
      <DialogHeader title={title} onClose={onClose} />
      {children}
      <View style={[styles.footer, line]}>
        <Button mode="contained" onPress={onClose}>
          我已阅读
        </Button>
      </View>
    </DialogCard>
  );
}

const styles = StyleSheet.create({
  paragraphs: { flexGrow: 0, flexShrink: 1 },
  paragraphsContent: { gap: 10, padding: 20 },
  paragraph: { fontSize: 14, lineHeight: 22 },
  strong: { fontWeight: '700' },
  footer: {
    alignItems: 'flex-end',
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
