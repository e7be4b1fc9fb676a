/*
 * Draws one answer button of a notification and sends its request to the store. Whether a request
 * is running is read from performingActionIds by item id, so all buttons of one item are blocked
 * together. Local state remembers which of them was pressed, and only that one shows the spinner.
 */
import { type ComponentType, useState } from 'react';
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import type { NotificationRecord, RestActionRecord } from '@/records/notifications';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { AppTouchableOpacity, type TouchableProps } from '@/ui/buttons/AppTouchableOpacity';

import { notificationActionRequest } from '../list/notificationActions';

interface Props {
  item: NotificationRecord;
  request: RestActionRecord;
  label: string;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  spinnerColor?: string;
  Wrapper?: ComponentType<TouchableProps>;
}

/** Accepts or rejects what a notification asks. */
export function NotificationButton(props: Props) {
  const { item, request, label, Wrapper = AppTouchableOpacity } = props;
  const dispatch = useAppDispatch();
  const isPerforming = useAppSelector(({ notifications }) =>
    notifications.performingActionIds.includes(item.id),
  );
  const [pressed, setPressed] = useState({ isPressed: false, isPerforming });
  // State is set while rendering, so no frame shows a stale spinner; storing the new isPerforming
  // ends the repetition. When a request starts, the pressed button keeps isPressed true and its
  // sibling stays false. When it ends, both become false, so a later request doesn't revive an old
  // press.
  if (pressed.isPerforming !== isPerforming)
    setPressed({ isPressed: isPerforming && pressed.isPressed, isPerforming });
  return (
    <Wrapper
      accessibilityLabel={[label, item.user?.name].filter(Boolean).join(', ')}
      hitSlop={{ top: 8, bottom: 8 }}
      style={[styles.button, props.style]}
      onPress={() => {
        if (isPerforming) return;
        setPressed({ isPressed: true, isPerforming });
        dispatch(notificationActionRequest(item.id, request, item.is_new ? 'unread' : 'read'));
      }}
    >
      <Text numberOfLines={1} style={props.labelStyle}>
        {label}
      </Text>
      {isPerforming && pressed.isPressed ? (
        <ActivityIndicator size="small" color={props.spinnerColor} style={styles.spinner} />
      ) : null}
    </Wrapper>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  spinner: { marginStart: 6 },
});
