/*
 * Draws a card with the member's picture, name and points, over the customer's background picture
 * or else the primary colour. The member is read straight from the store during the render, and
 * two hook calls whose results are dropped decide when that render happens. A render of the parent
 * counts only with another record or width, because of perBlock.
 */
import { useIsFocused } from '@react-navigation/native';
import { StyleSheet, Text, View } from 'react-native';

import { getExternalCodeSetup } from '@/hooks/registry';
import { getPointsText } from '@/kits/people/badgeModels';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { memberToViewModel } from '@/store/viewModels/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { AppImageBackground } from '@/ui/images/AppImageBackground';

import { perBlock } from '../sameBlock';
import type { BlockComponentProps } from '../types';

/** Greets the member. Drawn anew at each visit and with a new picture, not with every other change of the member. */
export const ProfileBlock = perBlock(function ProfileBlock(props: BlockComponentProps) {
  const { global, colors, t, navigation, wrapStyle } = props;
  const store = useAppStore();
  // Called for its subscription alone: gaining or losing focus renders the block, and the points
  // are then read afresh.
  useIsFocused();
  // A string compares by value: if only the points change, the user object is new but id and
  // picture give the same text, and nothing is drawn.
  useAppSelector(({ user }) => `${user.userObject?.id} ${user.userObject?.avatar_urls?.[24]}`);
  // getState does not subscribe. Without a member, the empty object still lets a view model be
  // made.
  const { fullname, avatarUrl, nicename, points } = memberToViewModel(store.getState().user.userObject ?? {});
  const { profileBlockBgImage: picture } = getExternalCodeSetup().blocksApi;
  const open = () => {
    // Read at the press, since the member in the store may be newer than the one drawn.
    const user = store.getState().user.userObject;
    navigation.dispatch(navigateAction({ name: 'ProfileScreen', params: { user: user ?? undefined } }));
  };
  const ink = { color: picture ? colors.whiteColor : colors.bodyFrontBg };
  const content = (
    <AuthWrapper>
      <AppTouchableOpacity onPress={open} style={styles.content}>
        <AppAvatar size={68} source={{ uri: avatarUrl }} name={fullname} />
        <Text style={[global.screenTitle, ink, styles.greeting]}>
          {t('home:hello', { name: fullname.toUpperCase() })}
        </Text>
        <Text selectable style={[global.screenMeta, ink, styles.name]}>
          {`@${nicename}`}
        </Text>
        <View style={styles.points}>
          <Text style={[global.screenMeta, ink]}>{getPointsText(t, { points })}</Text>
        </View>
      </AppTouchableOpacity>
    </AuthWrapper>
  );
  // The card's margins come last and win, so even the 20 points that the renderer puts above a
  // first block fall away. marginTop must be named there, as marginVertical alone would lose to
  // the one in wrapStyle.
  const card = [wrapStyle, styles.card, { backgroundColor: colors.primaryColor }];
  return picture ? (
    <AppImageBackground source={picture} resizeMode="cover" style={card}>
      {content}
    </AppImageBackground>
  ) : (
    <View style={card}>{content}</View>
  );
});

const styles = StyleSheet.create({
  card: { marginVertical: 0, marginTop: 0, marginBottom: 0, overflow: 'hidden' },
  content: { alignItems: 'center', alignSelf: 'stretch', padding: 24 },
  greeting: { marginTop: 12, textAlign: 'center' },
  name: { marginTop: 4, opacity: 0.8 },
  points: { flexDirection: 'row', justifyContent: 'center', marginTop: 8, opacity: 0.9 },
});
