/*
 * Shows a full page with the phone number and email address for complaints. Both contacts go
 * through the same frame component, which opens its link in the browser when pressed, stays plain
 * text without a link and disappears without a text. The window's width matters twice: it helps
 * decide about the phone link, and it sets the font size of the contacts.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { DialogWindow } from '@/app/components/DialogWindow';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { useWindow } from '@/app/screen/useWindow';
import { canOpenPhoneLink, CONTACT_EMAIL_ADDRESS, CONTACT_PHONE_NUMBER, getContactActionUrl } from '@/app/supportLinks';
import { useAppTheme } from '@/app/theme/themes';
import { openInBrowser } from '@/platform/browser';
import { useProfileColors } from '../colors';
import { PageFrame } from './PageFrame';

type ComplaintPageModalProps = { visible: boolean; onDismiss: () => void };

/** In a narrower window, the email address needs a smaller font to fit its frame. */
const LEAST_WIDTH_FOR_LARGE = 360;

export function ComplaintPageModal({ visible, onDismiss }: ComplaintPageModalProps) {
  const { colors } = useAppTheme();
  const { complaintPage } = useProfileColors();
  // This affects the phone link alone; the email link is requested without it.
  const canCallPhone = canOpenPhoneLink(useWindow().width);
  const ink = { color: colors.onSurface };
  const line = { borderColor: colors.outlineVariant };
  return (
    <DialogWindow visible={visible} title="投诉" isPage onClose={onDismiss}>
      <PageFrame title="投诉" onBack={onDismiss} colors={complaintPage}>
        <View style={[styles.card, line, { backgroundColor: colors.surface }]}>
          <Label style={[styles.heading, ink]}>投诉、举报</Label>
          <Label style={[styles.text, ink]}>
            {CONTACT_PHONE_NUMBER
              ? '如有任何问题需要投诉、举报请及时拨打投诉电话，或通过邮件方式到投诉邮箱，我们会第一时间接收及处理。'
              : '如有任何问题需要投诉、举报请通过邮件方式到投诉邮箱，我们会第一时间接收及处理。'}
          </Label>
          <Address title="投诉电话" text={CONTACT_PHONE_NUMBER} link={getContactActionUrl('phone', { canCallPhone })} />
          <Address title="投诉邮箱" text={CONTACT_EMAIL_ADDRESS} link={getContactActionUrl('email')} />
        </View>
      </PageFrame>
    </DialogWindow>
  );
}

/**
 * An empty text removes the frame, while an empty link leaves the text selectable but the frame
 * not pressable.
 */
type AddressProps = { title: string; text: string; link: string };

/** A phone number or email address, as a link if the device can open it. */
function Address({ title, text, link }: AddressProps) {
  const { colors, custom } = useAppTheme();
  // At a width of 359 the text has size 16, and from 360 on it has size 20. The hooks stand above
  // the return for an empty text, because React needs the same hooks in the same order on each
  // render.
  const isSmall = useWindow().width < LEAST_WIDTH_FOR_LARGE;
  // An empty CONTACT_PHONE_NUMBER hides the phone frame here, in step with the page's
  // introduction, which then speaks of email alone.
  if (!text) return null;
  // The link decides the role, the disabled state and the colour together, so a contact that can't
  // be opened is neither announced as a link nor coloured like one. The disabled state also keeps
  // a press from calling openInBrowser with an empty link.
  return (
    <Pressable
      role={link ? 'link' : undefined}
      aria-label={`${title}：${text}`}
      disabled={!link}
      onPress={() => void openInBrowser(link)}
      style={whenPressed([styles.frame, { borderColor: colors.outlineVariant }])}
    >
      <Label style={[styles.frameLabel, { color: colors.onSurfaceVariant }]}>{`${title}:`}</Label>
      <Label
        selectable
        style={[styles.address, isSmall && styles.smaller, { color: link ? custom.roles.mainText : colors.onSurface }]}
      >
        {text}
      </Label>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 420,
    marginTop: 20,
    paddingTop: 48,
    paddingBottom: 32,
    paddingHorizontal: 30,
    borderWidth: 1,
    borderRadius: 16,
  },
  heading: { fontSize: 31, lineHeight: 40, fontWeight: '800', textAlign: 'center' },
  text: { marginTop: 24, fontSize: 18, lineHeight: 33 },
  frame: {
    minHeight: 112,
    marginTop: 20,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
  },
  frameLabel: { fontSize: 16, lineHeight: 24 },
  address: { maxWidth: '100%', fontSize: 20, lineHeight: 28, fontWeight: '800', textAlign: 'center' },
  smaller: { fontSize: 16 },
});
