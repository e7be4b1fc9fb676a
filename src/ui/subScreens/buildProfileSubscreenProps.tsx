/*
 * Turns the props of a member's subscreen into those of its list: the options are bound first, the
 * screen's props come second. Params of the route go over the props, and getHeaderLeft, passed
 * along in headerProps, picks the header's left side when it is called.
 */
import { StyleSheet, type TextStyle } from 'react-native';

import { isMainNavigator } from '@/store/site/sites';

import { backButton } from '../buttons/backButton';
import { backButtonProfile } from '../buttons/backButtonProfile';
import type { GetHeaderLeft, SubScreenMember, SubScreenProps } from './subScreenProps';

interface Options {
  defaultTitle?: string;
  user?: SubScreenMember;
}

/** Makes the list properties of a member's tab. The options win over the route and the screen. */
export const buildProfileSubscreenProps =
  <O extends object>({ defaultTitle: _defaultTitle, ...options }: Options & O) =>
  <P extends SubScreenProps>(props: P) => {
    const { navigation, route, hideBackButton } = props;
    const { global, t } = props.screenProps;
    const params = route.params ?? {};
    // With `||` a false from the route gives way to the screen's value, unlike with the `??`
    // below.
    const fromDeepLinking = params.fromDeepLinking || props.fromDeepLinking;
    const getHeaderLeft: GetHeaderLeft = extra => {
      if (hideBackButton) return <></>;
      if (isMainNavigator(route)) return null;
      // The back button bears the member's name, taking the options' user before the route's;
      // after a deep link the name stays blank.
      if (params.fromProfile) {
        const member = (options as Options).user ?? params.user;
        const name = fromDeepLinking ? '' : member?.profile_name;
        return backButtonProfile({ navigation, global, name, ...extra });
      }
      const { color } = StyleSheet.flatten<TextStyle>(global.headerText);
      return backButton({
        navigation,
        headerColor: color as string,
        text: t('common:back'),
        textStyle: global.headerText,
        ...extra,
      });
    };
    // The order sets the precedence. Because of `??` a route's isOwnAccount of false beats the
    // screen's true, and an option that is present replaces what stands above it, even when
    // undefined.
    return {
      ...props,
      isProfileList: true,
      profileUser: params.user ?? props.profileUser,
      isOwnAccount: params.isOwnAccount ?? props.isOwnAccount,
      initialTab: params.tab ?? props.initialTab,
      screenTitle: params.screenTitle ?? props.screenTitle,
      screenSubtitle: params.screenSubtitle ?? props.screenSubtitle,
      fromDeepLinking,
      headerProps: { getHeaderLeft },
      ...options,
    };
  };
