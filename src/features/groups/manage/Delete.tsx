/*
 * Shows the screen on which a group is deleted. The member has to tick that he understands, and
 * may tick that the forum goes too if the group has one. The button then dispatches the request
 * together with a callback, which waits a moment before it leaves the group's screens. The pending
 * wait is dropped when the screen goes away.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { AppCheckbox } from '@/ui/inputs/AppCheckbox';

import { groupDeleteRequested } from './manageActions';
import { leaveGroupScreens } from './wizard';

interface Props {
  navigation: ScreenNavigation;
  route: { params: { groupId: Id } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    GroupManageDelete: ParamsIn<Props>;
  }
}

const farewell = 500; // ms in which the member sees that it is done

/** Ends a group, once the member has said that he knows what it means. */
export function Delete({ navigation, route }: Props) {
  const { groupId } = route.params;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { isFocused } = useNavigation();
  // A group that isn't in the cache counts as having no forum. The second checkbox is then hidden
  // and `isForumGone` keeps its initial false.
  const hasForum = useAppSelector(state => Boolean(getGroupsMap(state).get(String(groupId))?.forum));
  // This flag belongs to the whole `singleGroup` state and isn't tied to this group's id.
  const isUpdating = useAppSelector(state => state.singleGroup.updating);
  const [isUnderstood, setUnderstood] = useState(false);
  const [isForumGone, setForumGone] = useState(false);
  // A ref, because setting the timer needs no new render and the cleanup has to see the latest
  // one.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Without this the timer would outlive the screen and still run its callback.
  useEffect(() => () => clearTimeout(timer.current), []);

  // Handed over with the delete request instead of being called here, so pressing the button
  // doesn't itself start the wait.
  const leave = () => {
    timer.current = setTimeout(() => {
      // Asked after the 500 ms, not before: whoever has opened another screen meanwhile isn't
      // pulled away from it.
      if (isFocused()) leaveGroupScreens(groupId, navigation);
    }, farewell);
  };
  return (
    <ManageFrame navigation={navigation} title="group:itemDelete">
      <View style={styles.body}>
        <View style={[global.roundBox, styles.box, { backgroundColor: colors.bodyBg }]}>
          <AppCheckbox
            label={t('group:understandStatement')}
            isChecked={isUnderstood}
            tintColor={colors.primaryColor}
            onPress={() => setUnderstood(!isUnderstood)}
            uncheckedTextStyle={styles.open}
          />
          {hasForum ? (
            <AppCheckbox
              label={t('group:deleteForum')}
              isChecked={isForumGone}
              tintColor={colors.primaryColor}
              onPress={() => setForumGone(!isForumGone)}
              uncheckedTextStyle={styles.open}
              style={[styles.second, { borderColor: colors.borderColor }]}
            />
          ) : null}
        </View>
        <AppButton
          global={global}
          label={t('group:deleteGroup')}
          loading={isUpdating}
          onPress={() => {
            // The button isn't disabled without the tick, it only looks dim, so this condition is
            // what holds the request back.
            if (isUnderstood) dispatch(groupDeleteRequested(groupId, isForumGone, leave));
          }}
          style={[{ backgroundColor: colors.warningColor }, !isUnderstood && styles.open]}
          labelStyle={{ color: colors.bodyFrontBg }}
        />
      </View>
    </ManageFrame>
  );
}

/**
 * `open` dims whatever still waits for the tick: the text of an unticked checkbox and the button
 * itself.
 */
const styles = StyleSheet.create({
  body: { padding: GUTTER, paddingTop: 24, gap: 24 },
  box: { paddingHorizontal: 14, paddingVertical: 6 },
  second: { borderTopWidth: StyleSheet.hairlineWidth },
  open: { opacity: 0.5 },
});
