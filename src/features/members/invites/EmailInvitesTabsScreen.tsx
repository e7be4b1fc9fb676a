/*
 * Offers a member the ways to invite others: links to the screens for sending invitations and for
 * looking at those sent, with a button for sharing the app's link beneath. It fetches nothing
 * itself; the links dispatch navigation actions, and the button hands the site's sharing settings
 * to `openShareAppLink`.
 */
import { StyleSheet, Text, View } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { navigateAction } from '@/navigation/navigateAction';
import { openShareAppLink } from '@/navigation/openShareAppLink';
import type { PlainRoute } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { getAppSharing } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { LinksCard } from '@/ui/settingsList/LinksCard';

interface Props {
  navigation: ScreenNavigation & { goBack(): void };
  /**
   * Optional at every level: opened without a user, the screen passes an undefined `backName` on
   * to the frame.
   */
  route: { params?: { user?: { profile_name?: string } } };
}

/** Ways to bring others to the site. */
export function EmailInvitesTabsScreen({ navigation, route }: Props) {
  const { global } = useTheme();
  // Needed besides the feature switch, as this value is what gets shared; if either is missing,
  // the list has no footer.
  const sharing = useAppSelector(getAppSharing);
  const maySharing = useAppSelector(state => isFeatureEnabled(state)(Features.SHAREAPPLINK));
  // Runs on each render, so the labels are translated anew each time.
  const link = (label: TextKey, icon: GlyphName, name: PlainRoute) => ({
    label: t(label),
    icon: glyph(icon),
    // No params are sent along, which is why `name` is limited to `PlainRoute`.
    onPress: () => navigation.dispatch(navigateAction({ name })),
  });
  const links = [
    link('emailInvites:sendInvites', 'user-plus', 'EmailInvitesSendScreen'),
    link('emailInvites:sentInvites', 'user-clock', 'EmailInvitesSentScreen'),
  ];
  return (
    <ManageFrame
      navigation={navigation}
      title="profile:emailInvites"
      backName={route.params?.user?.profile_name}
    >
      <LinksCard
        links={links}
        ListFooterComponent={
          maySharing && sharing ? (
            <View style={styles.footer}>
              <AppTouchableOpacity
                role="button"
                onPress={() => void openShareAppLink(sharing)}
                style={styles.share}
              >
                <Text style={global.inviteLinkLabel}>{t('emailInvites:inviteUsingLink')}</Text>
              </AppTouchableOpacity>
            </View>
          ) : null
        }
      />
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  footer: { alignItems: 'center', paddingVertical: GUTTER },
  share: { minHeight: 44, justifyContent: 'center' },
});
