import { StyleSheet, Text, View } from 'react-native';

import type { ForumRecord } from '@/api/records/forums';
import { shortContent } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { DEVICE_HEIGHT, GUTTER, NAV_HEIGHT } from '@/config/theme/dimensions';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { ClosedLabel } from '@/navigation/screens/ClosedLabel';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { ForumViewModel } from '@/store/viewModels/forums';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { AppImage } from '@/ui/images/AppImage';

import { ForumSheetButton } from './ForumSheetButton';

interface Props {
  forum: ForumViewModel;
  record: ForumRecord;
  actionButtons: readonly ActionButtonSpec<ForumRecord>[];
  height: number; // of the cover
  navigateToGroup(): void;
  navigation: ScreenNavigation;
}

const white = '#fff';

interface GroupProps {
  subtitle: string;
  global: GlobalStyles;
  colors: ThemeColors;
  navigate(): void;
  uri: string;
  name: string;
}

const AssociatedGroupItem = ({ subtitle, global, colors, navigate, uri, name }: GroupProps) => (
  <AppTouchableOpacity
    accessibilityLabel={`${subtitle}, ${name}`}
    onPress={navigate}
    style={[styles.group, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}
  >
    <AppImage source={{ uri }} style={styles.picture} />
    <View style={styles.grow}>
      <Text style={[global.itemMeta, { color: colors.descTextColor }]}>{subtitle}</Text>
      <Text numberOfLines={1} style={global.itemName}>
        {name}
      </Text>
    </View>
    <Icon fontIconName="angle-right" weight={400} size={20} tintColor={colors.textIconColor} />
  </AppTouchableOpacity>
);

/** Name and purpose of a forum, over its cover. */
function ForumDetails({ forum, record, actionButtons, height, navigation }: Omit<Props, 'navigateToGroup'>) {
  const { global, colors } = useTheme();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const { forumSingleHideShortContent: isShort } = getExternalCodeSetup().forumSingleHooksApi;
  const look = forum.coverImage ? { color: white } : undefined;
  const description = shortContent(forum.shortContent, height < 250 ? 150 : 180);
  return (
    <View style={styles.details}>
      <Text role="heading" numberOfLines={2} style={[global.textHeaderTitle, styles.centred, look]}>
        {forum.title}
      </Text>
      {isShort || !description ? null : (
        <ForumSheetButton
          forum={forum}
          record={record}
          actionButtons={isLoggedIn ? actionButtons : []}
          navigation={navigation}
        >
          <Text numberOfLines={DEVICE_HEIGHT < 700 ? 1 : 2} style={[global.textSmall, styles.centred, look]}>
            {description}
          </Text>
        </ForumSheetButton>
      )}
      {forum.is_closed ? (
        <ClosedLabel t={t} colors={colors} global={global} containerStyle={styles.closed} />
      ) : null}
    </View>
  );
}

/** The top of a forum's list: its details, as high as the cover behind them, and the group that it belongs to. */
export function ForumHeader(props: Props) {
  const { forum, height, navigateToGroup } = props;
  const { global, colors } = useTheme();
  const api = getExternalCodeSetup().forumSingleHooksApi;
  const { group } = forum;
  const { thumb, full } = group?.avatar_urls ?? {};
  return (
    <>
      <View style={[styles.cover, { height }]}>
        <HookComponent Custom={api.BeforeDetailsComponent} forum={forum} />
        <ForumDetails {...props} />
        <HookComponent Custom={api.AfterDetailsComponent} forum={forum} />
      </View>
      {group?.id ? (
        <HookComponent
          Custom={api.AssociatedGroupComponent}
          Default={AssociatedGroupItem}
          subtitle={t('forums:associatedGroup')}
          t={t}
          global={global}
          colors={colors}
          navigate={navigateToGroup}
          uri={thumb || full || ''}
          name={group.name}
        />
      ) : null}
      <HookComponent Custom={api.AfterProfileHeader} forum={forum} />
    </>
  );
}

const styles = StyleSheet.create({
  cover: { paddingTop: NAV_HEIGHT },
  details: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: 2 * GUTTER,
    paddingBottom: 14,
    gap: 4,
  },
  centred: { textAlign: 'center' },
  closed: { marginTop: 4 },
  group: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: GUTTER,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  picture: { width: 40, height: 40, borderRadius: 8 },
  grow: { flex: 1 },
});
