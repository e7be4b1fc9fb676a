/*
 * Draws a menu of two links for one group: one leads to choosing whom to invite, the other to the
 * invitations still waiting. Both are built by a local helper that puts the same group and groupId
 * into the params of the target screen. The finished list passes through a filter from the
 * external code setup before it is drawn, so custom code decides in the end which links appear.
 */
import type { Id } from '@/common/records';
import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import { LinksCard } from '@/ui/settingsList/LinksCard';

interface Props {
  navigation: ScreenNavigation;
  route: {
    params: {
      group?: Partial<GroupRecord> & { title?: string };
      groupId: Id;
      createForm?: boolean;
    };
  };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupInvite: ParamsIn<Props>;
  }
}

/** Inviting people to a group, and the invitations that are still open. */
export function GroupInvite({ navigation, route: { params } }: Props) {
  const { group, groupId, createForm = false } = params;
  const link = (
    label: TextKey,
    icon: GlyphName,
    name: 'SelectGroupMembers' | 'PendingInvites',
    more?: object,
  ) => ({
    label: t(label),
    icon: glyph(icon),
    // The extra params are spread last, so a key among them would win over group or groupId. Only
    // createForm travels this way, and only to the picker.
    onPress: () => navigation.dispatch(navigateAction({ name, params: { group, groupId, ...more } })),
  });
  const links = [
    link('group:sendInviteLabel', 'user-plus', 'SelectGroupMembers', { createForm }),
    link('group:pending', 'user-clock', 'PendingInvites'),
  ];
  return (
    <ManageFrame navigation={navigation} title="group:invites" backName={group?.title}>
      <LinksCard links={getExternalCodeSetup().socialGroupSingleApi.sendInvitesTabFilter(links)} />
    </ManageFrame>
  );
}
