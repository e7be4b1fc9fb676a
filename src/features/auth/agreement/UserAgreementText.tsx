/*
 * Writes a sentence with a link for each of the two pages the site has, and nothing if it has
 * neither. Pressing a link hands its kind and its HTML to onPress, which decides how to show them.
 * Where a box is asked for, the sentence stands beside it on a coloured ground. The tick itself is
 * kept by the caller.
 */
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import { between } from '@/config/languages/wording';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { getAuthFormTheme, getRegFormTheme } from '@/kits/forms/formThemes';
import type { PageRecord } from '@/records/blog';
import { Check } from '@/ui/inputs/Check';

/**
 * These names serve as keys too: useAgreement finds the page record by them, and the texts under
 * signup: and common: are looked up with them. Renaming one means renaming its translations.
 */
export type AgreementKind = 'termsOfService' | 'privacyPolicy';

interface Props {
  register?: boolean;
  termsOfService: PageRecord | null;
  privacyPolicy: PageRecord | null;
  withCheckbox?: boolean;
  agreementChecked?: boolean;
  onAgreementChecked?(isChecked: boolean): void;
  onPress(kind: AgreementKind, html: string): void;
  style?: StyleProp<ViewStyle>;
  t: Translate;
  global: GlobalStyles;
  colors: ThemeColors;
}

/** Links to the site's terms and privacy policy; with a box to tick where the site asks for it. */
export function UserAgreementText(props: Props) {
  const { termsOfService, privacyPolicy, withCheckbox, agreementChecked = false, onPress, t, global } = props;
  // Only undefined counts as missing. A page with empty content still gets its link, and the modal
  // then loads it by its address.
  const terms = termsOfService?.content?.rendered;
  const privacy = privacyPolicy?.content?.rendered;
  // This component calls no hooks, so it may return early here. A hook added later has to stand
  // above this line.
  if (terms === undefined && privacy === undefined) return null;
  const theme = (props.register ? getRegFormTheme : getAuthFormTheme)(props.colors);
  const link = (kind: AgreementKind, html: string) => (
    <Text role="link" style={styles.link} onPress={() => onPress(kind, html)}>
      {t(`signup:${kind}`)}
    </Text>
  );
  // With both pages and a box the order is starting text, terms, "and", privacy policy, ending
  // text. With one page the "and" falls away, and without a box the starting and ending texts do
  // too, which leaves the bare links.
  const text = (
    <Text
      android_hyphenationFrequency="normal"
      style={[
        global.regularText,
        { color: withCheckbox ? theme.textColor : theme.labelColor },
        withCheckbox ? styles.besideBox : styles.plain,
      ]}
    >
      {withCheckbox ? `${t('signup:agreementStartingTextWithCheckbox')} ` : null}
      {terms === undefined ? null : link('termsOfService', terms)}
      {terms === undefined || privacy === undefined ? null : between(t('signup:and'))}
      {privacy === undefined ? null : link('privacyPolicy', privacy)}
      {withCheckbox ? t('signup:agreementEndingText') : null}
    </Text>
  );
  if (!withCheckbox) return text;
  // Check gets the current value and reports the opposite one upwards. The box changes only when
  // the caller passes the new value back.
  return (
    <View style={[styles.box, { backgroundColor: theme.backgroundColor }, props.style]}>
      {text}
      <Check
        isChecked={agreementChecked}
        accessibilityLabel={t('login:user_agreement_title')}
        onPress={() => props.onAgreementChecked?.(!agreementChecked)}
        inactiveTint={theme.inactiveTint}
        tintColor={theme.tint}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  link: { fontWeight: '700' },
  plain: { textAlign: 'center', marginTop: 16 },
  besideBox: { flex: 1, minWidth: 0, marginEnd: 12 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 10,
    paddingVertical: 14,
    paddingHorizontal: 16,
    marginBottom: 15,
  },
});
