/*
 * Builds the full contact page: header, cards with values to copy, cards with QR codes, common
 * questions and a closing tip. The texts come from contactTexts and the colours from the theme's
 * contactLegacy group. ContactScreen creates one style sheet from the theme and passes it to each
 * section, so they all change together with the theme. A press on a copy button goes through
 * onCopy to the copy function, which writes to the clipboard and then reports the result in an
 * alert.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Image, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Icon } from '@/app/components/Icon';
import { Label } from '@/app/components/Label';
import { whenPressed } from '@/app/components/whenPressed';
import { images } from '@/app/images/images';
import { type AppTheme, useAppTheme } from '@/app/theme/themes';
import { showAlert } from '@/platform/alert';
import { copyText } from '@/platform/clipboard';
import {
  BUTTON_TEXTS,
  CONTACT_CARDS,
  type ContactCardEntry,
  FAQ_ITEMS,
  PAGE_CONFIG,
  QR_CARDS,
  SECTION_TITLES,
  TIPS,
} from './contactTexts';

/** Longer phone numbers and addresses get a smaller font. */
const LONGEST_IN_LARGE = 14;

/** The opacity of shadows, as the last two digits of a colour. */
const SHADOW_ALPHA = '1F';

/**
 * Waits for the clipboard before it shows the alert, because the title depends on the outcome. The
 * message repeats the value either way, so after a failure the user can still read it and write it
 * down.
 */
async function copy(value: string): Promise<void> {
  const copied = await copyText(value);
  await showAlert({ title: copied ? TIPS.COPY_SUCCESS : '复制失败', message: value, buttons: [{ label: '确定' }] });
}

export function ContactScreen() {
  const theme = useAppTheme();
  const { page } = theme.custom.contactLegacy;
  // Runs on each render of the screen, because the colours depend on the theme. Calling it here
  // and not in each section keeps that to one sheet per render.
  const styles = createStyles(theme);
  // A theme may leave out bgMid, and the gradient then runs between two colours. Passing the empty
  // value on would give the gradient a stop that isn't a colour.
  return (
    <LinearGradient
      colors={page.bgMid ? [page.bgFrom, page.bgMid, page.bgTo] : [page.bgFrom, page.bgTo]}
      style={styles.page}
    >
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <HeaderSection styles={styles} />
        <ContactCardsSection onCopy={copy} styles={styles} />
        <QRCardsSection styles={styles} />
        <FAQSection styles={styles} />
        <TipCard styles={styles} />
      </ScrollView>
    </LinearGradient>
  );
}

/**
 * Taken from createStyles itself, so renaming a style there makes the compiler point to the
 * sections that still use the old name.
 */
type WithStyles = { styles: ReturnType<typeof createStyles> };

/**
 * The bar's gradient runs from left to right, from x 0 to x 1. Without start and end it would run
 * from top to bottom, as the page's background does, and hardly show at a height of 4.
 */
function HeaderSection({ styles }: WithStyles) {
  const { lineFrom, lineMid, lineTo } = useAppTheme().custom.contactLegacy.header;
  return (
    <View style={styles.header}>
      <Label role="heading" style={styles.title}>
        {PAGE_CONFIG.TITLE}
      </Label>
      <Label style={styles.subtitle}>{PAGE_CONFIG.SUBTITLE}</Label>
      <LinearGradient
        colors={[lineFrom, lineMid, lineTo]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.bar}
      />
    </View>
  );
}

/**
 * The copy action comes in as a prop, so the cards know nothing of the clipboard or the alert.
 */
type WithCopy = WithStyles & { onCopy: (value: string) => Promise<void> };

/**
 * Entries with an empty value are dropped, so no card appears with a copy button that has nothing
 * to copy.
 */
const ContactCardsSection = ({ onCopy, styles }: WithCopy) => (
  <View style={styles.cards}>
    {CONTACT_CARDS.filter(({ value }) => value).map((card) => (
      <ContactCard key={card.id} card={card} onCopy={onCopy} styles={styles} />
    ))}
  </View>
);

/**
 * Unlike the contact cards these aren't filtered, so each entry in QR_CARDS gets a card.
 */
const QRCardsSection = ({ styles }: WithStyles) => (
  <View style={styles.cards}>
    {QR_CARDS.map((card) => (
      <QRCard key={card.id} card={card} styles={styles} />
    ))}
  </View>
);

const FAQSection = ({ styles }: WithStyles) => (
  <View style={styles.questions}>
    <Label role="heading" style={styles.questionsTitle}>
      {SECTION_TITLES.FAQ}
    </Label>
    <View style={styles.grid}>
      {FAQ_ITEMS.map(({ id, question, answer }) => (
        <View key={id} style={styles.item}>
          <Label style={styles.question}>{question}</Label>
          <Label style={styles.answer}>{answer}</Label>
        </View>
      ))}
    </View>
  </View>
);

const TipCard = ({ styles }: WithStyles) => (
  <View style={styles.tip}>
    <Label style={styles.tipText}>{TIPS.TIP_CONTENT}</Label>
  </View>
);

type ContactCardProps = WithCopy & { card: ContactCardEntry };

/**
 * The value can be selected by hand as well as copied with the button. Its length decides the
 * size: 14 characters still get 22, and 15 get 17, while the line height stays at 30 in both
 * cases.
 */
function ContactCard({ card: { id, icon, label, value, hint }, onCopy, styles }: ContactCardProps) {
  const look = useAppTheme().custom.contactLegacy.card;
  // Anything other than 'phone' gets the email colours, so a third kind of card would need its own
  // case here.
  const [ink, ground] = id === 'phone' ? [look.iconPhone, look.iconPhoneBg] : [look.iconEmail, look.iconEmailBg];
  return (
    <View style={styles.card}>
      <View style={styles.cardHeader}>
        <View style={[styles.tile, { backgroundColor: ground }]}>
          <Icon name={icon} size={20} color={ink} />
        </View>
        <Label style={[styles.cardLabel, { color: ink }]}>{label}</Label>
        <Pressable
          role="button"
          aria-label={`${BUTTON_TEXTS.COPY}${label}`}
          hitSlop={8}
          onPress={() => void onCopy(value)}
          style={whenPressed(styles.copy)}
        >
          <Label style={styles.copyText}>{BUTTON_TEXTS.COPY}</Label>
        </Pressable>
      </View>
      <Label selectable style={[styles.value, value.length > LONGEST_IN_LARGE && styles.longValue]}>
        {value}
      </Label>
      <Label style={styles.hint}>{hint}</Label>
    </View>
  );
}

/**
 * The label and the hint share one colour, hintInk, and the icon has its own. The picture is found
 * through imageKey, and the label is part of its alternative text.
 */
function QRCard({ card, styles }: WithStyles & { card: (typeof QR_CARDS)[number] }) {
  const look = useAppTheme().custom.contactLegacy.qr;
  // As with the contact cards, the second set of colours serves every id but 'wechat'.
  const [ink, ground, hintInk] =
    card.id === 'wechat'
      ? [look.iconWechat, look.iconWechatBg, look.hintWechat]
      : [look.iconKefu, look.iconKefuBg, look.hintKefu];
  // codeCard follows card and replaces its border colour, ground and shadow, while size, padding
  // and border width stay the same.
  return (
    <View style={[styles.card, styles.codeCard]}>
      <View style={styles.cardHeader}>
        <View style={[styles.tile, { backgroundColor: ground }]}>
          <Icon name={card.icon} size={20} color={ink} />
        </View>
        <View style={styles.fill}>
          <Label style={[styles.codeLabel, { color: hintInk }]}>{card.label}</Label>
          <Label style={[styles.codeHint, { color: hintInk }]}>{card.hint}</Label>
        </View>
      </View>
      <View style={styles.frame}>
        <Image source={images[card.imageKey]} alt={`${card.label}二维码`} resizeMode="contain" style={styles.code} />
      </View>
    </View>
  );
}

/**
 * Builds the sheet for one theme; card borders have a width of 1 in the dark theme and 0 in the
 * light one. The shadow colours must be six-digit hex, because two digits of opacity are appended:
 * '#112233' becomes '#1122331F', where 1F is 31 of 255, about 12 percent. An rgba() text would
 * turn into an invalid colour.
 */
function createStyles({ dark, custom: { contactLegacy: look } }: AppTheme) {
  // Cards wrap by their basis of 280: two fit side by side from an inner width of 280 + 16 + 280 =
  // 576, and flexGrow shares out what is left. At the full width of 1040, less 32 of padding, two
  // cards get 496 each.
  return StyleSheet.create({
    page: { flex: 1 },
    content: {
      width: '100%',
      maxWidth: 1040,
      alignSelf: 'center',
      gap: 24,
      paddingHorizontal: 16,
      paddingVertical: 24,
    },
    header: { gap: 8 },
    title: { fontSize: 28, lineHeight: 38, fontWeight: '800', color: look.header.title },
    subtitle: { fontSize: 14, lineHeight: 22, color: look.header.subtitle },
    bar: { height: 4, borderRadius: 2, marginTop: 4 },
    cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
    card: {
      flexGrow: 1,
      flexBasis: 280,
      gap: 10,
      padding: 18,
      borderRadius: 18,
      borderWidth: dark ? 1 : 0,
      borderColor: look.card.border,
      backgroundColor: look.card.surface,
      boxShadow: [{ offsetX: 0, offsetY: 4, blurRadius: 16, color: `${look.card.shadow}${SHADOW_ALPHA}` }],
    },
    codeCard: {
      borderColor: look.qr.border,
      backgroundColor: look.qr.surface,
      boxShadow: [{ offsetX: 0, offsetY: 4, blurRadius: 16, color: `${look.qr.shadow}${SHADOW_ALPHA}` }],
    },
    cardHeader: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    tile: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
    fill: { flex: 1 },
    cardLabel: { flex: 1, fontSize: 15, lineHeight: 22, fontWeight: '700' },
    copy: {
      minHeight: 32,
      justifyContent: 'center',
      paddingHorizontal: 12,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: look.card.copyBorder,
      backgroundColor: dark ? look.card.copyBg : 'transparent',
    },
    copyText: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: look.card.copyText },
    value: { fontSize: 22, lineHeight: 30, fontWeight: '700', color: look.card.value },
    longValue: { fontSize: 17 },
    hint: { fontSize: 13, lineHeight: 20, color: look.card.hint },
    codeLabel: { fontSize: 15, lineHeight: 22, fontWeight: '700' },
    codeHint: { fontSize: 12, lineHeight: 18 },
    frame: {
      alignSelf: 'center',
      padding: 10,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: look.qr.wrapBorder,
      backgroundColor: look.qr.wrapBg,
    },
    code: { width: 200, height: 200 },
    questions: { gap: 12 },
    questionsTitle: { fontSize: 18, lineHeight: 26, fontWeight: '700', color: look.faq.title },
    grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
    item: {
      flexGrow: 1,
      flexBasis: 280,
      gap: 6,
      padding: 14,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: look.faq.itemBorder,
      backgroundColor: look.faq.itemBg,
    },
    question: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: look.faq.question },
    answer: { fontSize: 12, lineHeight: 19, color: look.faq.answer },
    tip: {
      flexDirection: 'row',
      gap: 8,
      padding: 14,
      borderWidth: 1,
      borderRadius: 14,
      borderColor: look.tip.border,
      backgroundColor: look.tip.bg,
    },
    tipText: { flex: 1, fontSize: 13, lineHeight: 21, color: look.tip.text },
  });
}
