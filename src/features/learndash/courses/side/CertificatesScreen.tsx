/*
 * Lists the certificates of a member, each with a button that fetches its document. Certificates
 * settles whose list it is, the title and the words for an empty list, and leaves the list itself
 * to ProfileList, which gets a CertificateRow for each item. Each row calls useDocument for
 * itself, so the progress of one download shows only on its own button.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useDocument } from '@/content/files/useDocument';
import type { ProfileOwner } from '@/kits/people/profile/profileActions';
import { ProfileList } from '@/kits/people/profile/ProfileList';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { CertificateRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';

/**
 * Both icons stand outside the components, so each render passes on the same objects. This one
 * serves the rows and the empty list.
 */
const award = { fontIconName: 'award', weight: 400 };
const download = { fontIconName: 'cloud-download', weight: 400 };

function CertificateRow({ certificate }: { certificate: CertificateRecord }) {
  const { global, colors } = useTheme();
  // Read from the store so that the dates are written anew when the language changes.
  const language = useAppSelector(state => state.config.language);
  // Only undefined means that nothing is running: a progress of 0 already shows the button as
  // loading.
  const { progress, open } = useDocument(0);
  // The defaults cover fields that are missing. A field that is null keeps its null, as defaults
  // in destructuring apply to undefined alone.
  const { link = '', filename = '', date } = certificate;
  // Used twice: as the text of the row, and in the label of its button, where it lets a screen
  // reader tell one download from the next.
  const title = titleTrim(certificate.title?.rendered);
  return (
    <View style={styles.row}>
      <Icon icon={award} size={44} tintColor={colors.textColor} />
      <View style={styles.texts}>
        <Text style={global.itemTitle}>{title}</Text>
        <Text style={global.itemMeta}>{date ? formatDate(language)(date) : ''}</Text>
      </View>
      <IconButton
        icon={download}
        accessibilityLabel={`${withColon(t('course:downloadCertificate'))}${title}`}
        tintColor={colors.primaryColor}
        loading={progress !== undefined}
        pressHandler={() => open(link, filename)}
        touchableStyle={styles.button}
      />
    </View>
  );
}

interface Props {
  /**
   * Takes whatever ProfileList asks of its navigation from its own props, so a change there is
   * noticed here by the type check.
   */
  navigation: ScreenNavigation & ComponentProps<typeof ProfileList>['navigation'];
  route: { name?: string; params?: { user?: ProfileOwner; screenTitle?: string } };
  hideNavigationHeader?: boolean;
}

/**
 * Adds this route to the shared list of routes by declaration merging. Its parameters are derived
 * from Props, so the two can't drift apart.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    ProfileCertificates: ParamsIn<Props>;
  }
}

/** What a member has earned with finished courses. */
export function Certificates({ navigation, route, hideNavigationHeader }: Props) {
  // The signed-in member, used when the route names no user. It can be null, and is passed on as
  // such.
  const self = useAppSelector(state => state.user.userObject);
  // The route may come without params, and the empty object keeps the destructuring from throwing.
  // An empty screenTitle is replaced by the translated title just like a missing one.
  const { user, screenTitle } = route.params ?? {};
  return (
    <ProfileList<CertificateRecord & { id?: number }>
      tabId="certificates"
      user={user ?? (self as ProfileOwner | null)}
      navigation={navigation}
      screenTitle={screenTitle || t('profile:filterCertificates')}
      hideNavigationHeader={hideNavigationHeader}
      emptyText={{ icon: award, title: t('empty:certificatesTitle'), text: t('empty:certificatesText') }}
      renderItem={({ item }) => <CertificateRow certificate={item} />}
    />
  );
}

/**
 * The texts take the width that the icon and the button leave over, so a long title wraps and
 * doesn't push the button out of the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, minHeight: 79, paddingHorizontal: GUTTER },
  texts: { flex: 1, gap: 4 },
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
