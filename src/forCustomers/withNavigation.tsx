import {
  NavigationContext,
  NavigationRouteContext,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native';
import { type ComponentType, useContext } from 'react';

import type { ScreenNavigation } from '@/navigation/types';

interface Given {
  navigation: ScreenNavigation;
  route: RouteProp<ParamListBase>;
}

/** Hands a component of a customer's code the navigation object and the route of the screen that it stands in. */
export function withNavigation<P extends object>(Component: ComponentType<P & Given>): ComponentType<P> {
  return function WithNavigation(props: P) {
    const navigation = useContext(NavigationContext) as ScreenNavigation | undefined;
    const route = useContext(NavigationRouteContext);
    return <Component {...props} {...({ navigation, route } as Given)} />;
  };
}
