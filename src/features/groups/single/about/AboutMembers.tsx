/*
 * Draws the members' part of a group's about screen: a heading, a row of pictures and a link to
 * the full list. The pictures come from useFirstMembers, asked by the group's id, while the total
 * comes from the group itself. What the total has beyond the pictures is put in a round badge at
 * the end of the row. Badge and link both call openMembers.
 */
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import type { GroupViewModel } from '@/store/viewModels/groups';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { MoreLink } from '@/ui/buttons/MoreLink';

import { MemberAvatars, useFirstMembers } from '../members/MemberAvatars';
import { overflowCount } from './overflowCount';

interface Props {
  group: GroupViewModel;
  navigation: ScreenNavigation;
  openMembers(): void;
}

/**
 * Both the number of pictures taken and the number subtracted from the total. The two uses have to
 * agree, or the badge would miscount.
 */
const shown = 7;

/** Some of the members, and the way to all of them. */
export function AboutMembers({ group, navigation, openMembers }: Props) {
  const { global, colors, calcFontSize } = useTheme();
  const { members, isLoading } = useFirstMembers(group.id);
  // Nothing is drawn, not even the heading, until there is a member to show.
  if (isLoading || members.isEmpty()) return null;
  // Taken from the group's total, not from the loaded members: 19 in all leave 12, shown as "+12",
  // while 7 or fewer leave no badge. A total that is no number gives NaN, which is not above zero,
  // so there is no badge then either.
  const more = Number(group.membersCount) - shown;
  return (
    <View style={global.topBorder}>
      <Text role="heading" style={[global.itemTitle, styles.title]}>
        {t(members.size > 1 ? 'groups:members' : 'groups:member')}
      </Text>
      <View style={styles.row}>
        <MemberAvatars members={members.take(shown)} navigation={navigation}>
          {more > 0 ? (
            <AppTouchableOpacity
              accessibilityLabel={t('groups:allMembers')}
              onPress={openMembers}
              style={styles.place}
            >
              <View style={[styles.badge, { backgroundColor: colors.bodyBg }]}>
                <Text
                  allowFontScaling={false}
                  style={[global.textMetaSemiBold, { fontSize: calcFontSize(more < 1000 ? 12 : 10) }]}
                >
                  {overflowCount(more)}
                </Text>
              </View>
            </AppTouchableOpacity>
          ) : null}
        </MemberAvatars>
      </View>
      <MoreLink label={t('common:showAll')} icon="angle-right" onPress={openMembers} />
    </View>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 20, marginBottom: 8 },
  row: { flexDirection: 'row', marginStart: -3 },
  place: { width: 38, height: 44, alignItems: 'center', justifyContent: 'center' },
  badge: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
