/*
 * Stacks the content of a notification above its date. The content comes in as a render function
 * and the date component as a prop, so a custom row given the same props can reuse both.
 */
import type { ComponentType, ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';

import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';

import type { NotificationViewModel } from './notificationViewModel';

interface MetadataProps {
  global: GlobalStyles;
  formatDateFunc(date: string): string;
  item: NotificationViewModel;
}

/** When it happened. */
export const MetadataComponent = ({ global, formatDateFunc, item }: MetadataProps) => (
  <Text numberOfLines={1} style={global.itemMeta}>
    {formatDateFunc(item.date)}
  </Text>
);

interface Props extends MetadataProps {
  styles: { texts: StyleProp<ViewStyle> };
  renderContent(): ReactNode;
  DefaultMetadataComponent: ComponentType<MetadataProps>;
}

/**
 * The date line can be replaced on its own through the registry, even when this default row is
 * kept. The styles come from the item, which owns the gap between the two texts.
 */
export const NotificationRow = (props: Props) => (
  <View style={props.styles.texts}>
    {props.renderContent()}
    <HookComponent
      Custom={getExternalCodeSetup().notificationsScreenApi.NotificationsItemWidgetMetadataComponent}
      Default={props.DefaultMetadataComponent}
      global={props.global}
      formatDateFunc={props.formatDateFunc}
      item={props.item}
    />
  </View>
);
