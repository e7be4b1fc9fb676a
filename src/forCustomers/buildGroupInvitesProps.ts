/*
 * Builds a function in two steps, options first and the screen's properties second, that gathers
 * route parameters, a back button and overrides into one object.
 */
import { backButton } from '@/ui/buttons/backButton';
import type { GetHeaderLeft, SubScreenProps } from '@/ui/subScreens/subScreenProps';

/** Makes the list properties of a group's invitations. The screen's own properties win over everything. */
export const buildGroupInvitesProps =
  <O extends object>({ moreProps }: { defaultTitle?: string; moreProps?: O }) =>
  <P extends Pick<SubScreenProps, 'navigation' | 'route'>>(props: P) => {
    const { navigation, route } = props;
    const { groupId, groupAdmin, group, screenTitle, screenSubtitle } = route.params ?? {};
    const getHeaderLeft: GetHeaderLeft = () => backButton({ navigation });
    // Later entries win: a screenTitle in the route gives way to one in moreProps, and that to one
    // in props.
    return {
      isProfileList: true,
      groupId,
      groupAdmin,
      group,
      screenTitle,
      screenSubtitle,
      headerProps: { getHeaderLeft },
      ...moreProps,
      ...props,
    };
  };
