import {
  DefaultTheme,
  NavigationContainer,
  type NavigationContainerRef,
  type ParamListBase,
  type Route,
} from '@react-navigation/native';
import {
  type ComponentType,
  Fragment,
  memo,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { isColorDark } from '@/common/colors';
import { withBuildConfig } from '@/config/build/BuildConfigContext';
import { t } from '@/config/languages/i18n';
import { isAndroidEdgeToEdge, STATUS_BAR_HEIGHT } from '@/config/theme/dimensions';
import { globalStyle } from '@/config/theme/globalStyle';
import { PageInsets } from '@/config/theme/windowInsets';
import { orOwn } from '@/hooks/faults';
import { wrapped } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { lazyPart } from '@/navigation/lazyScreen';
import { tellRouteChange } from '@/navigation/routeChanges';
import { LayerBoundary } from '@/navigation/ScreenBoundary';
import { ScreenPropsProvider } from '@/navigation/screenProps';
import { getCurrentRoute, getDepth, type NavigationService } from '@/navigation/service';
import { backKey } from '@/platform/backKey';
import { PressGuard } from '@/platform/pressGuard';
import { screen } from '@/platform/screen';
import type { Dependencies } from '@/store/epic';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { FilterSheetHost } from '@/ui/filters/FilterSheetHost';
import { AuthModalHost } from '@/ui/guests/AuthModalHost';
import {
  ImageCollectionModalConsumer,
  ImageCollectionModalProvider,
} from '@/ui/modals/ImageCollectionModalProvider';
import { PortalHost } from '@/ui/Portal';
import { CoveredPage } from '@/ui/sheets/CoveredPage';
import { StoreToasts } from '@/ui/toasts/StoreToasts';

import { OutsideLinks } from '../OutsideLinks';
import { Android15NavigationBar } from './Android15NavigationBar';
import { type ContainerValues, selectContainerValues } from './containerValues';
import { RootSwitch } from './RootSwitch';
import { screenPropsOf } from './screenPropsOf';
import { useNavigationBuild } from './useNavigationBuild';

const ViewAsRestoreButton = lazyPart(async () => (await import('./ViewAsRestoreButton')).ViewAsRestoreButton);

type ContainerRef = NavigationContainerRef<ParamListBase>;

/** Tells the service, the customer's code and whoever counts visits what the navigators of a build do. */
export function useNavigator(service: NavigationService, build: number) {
  const ref = useRef<ContainerRef>(null);
  const lastRoute = useRef<Route<string> | null>(null);
  useLayoutEffect(() => () => service.setNavigator(null), [service, build]);
  // The navigation kit hears the back key of a phone only, not the browser's.
  useEffect(
    () =>
      backKey.subscribe(() => {
        const hasWay = ref.current?.canGoBack() ?? false;
        if (hasWay) ref.current?.goBack();
        return hasWay;
      }),
    [],
  );
  const readRoute = () => getCurrentRoute(ref.current?.getRootState());
  // Not earlier: until then the kit drops what it is asked to open.
  const onReady = () => {
    lastRoute.current = readRoute();
    service.setNavigator(ref.current);
    for (const tell of getExternalCodeSetup().navigationApi.navigatorCreatedCallbacks)
      orOwn(tell, () => undefined)(ref.current);
  };
  const onStateChange = () =>
    requestAnimationFrame(() => {
      const now = readRoute();
      tellRouteChange(lastRoute.current, now);
      lastRoute.current = now;
    });
  return { ref, onReady, onStateChange };
}

/** Else the kit writes parameters into the addresses of its buttons: half an emoji in a name would end the app. */
const noAddresses = { enabled: false, prefixes: [] };

/** What shows before a screen has drawn itself. */
function useNavigationTheme() {
  const { colors } = useTheme();
  return useMemo(
    () => ({
      ...DefaultTheme,
      dark: isColorDark(colors.bodyFrontBg),
      colors: {
        primary: colors.primaryColor,
        background: colors.bodyFrontBg,
        card: colors.headerBg,
        text: colors.textColor,
        border: colors.borderColor,
        notification: colors.warningColor,
      },
    }),
    [colors],
  );
}

function Navigation({ service }: { service: NavigationService }) {
  const { number, routes, initialRouteName, initialState } = useNavigationBuild(service);
  const navigator = useNavigator(service, number);
  return (
    <NavigationContainer
      key={number}
      {...navigator}
      theme={useNavigationTheme()}
      initialState={initialState}
      documentTitle={{ enabled: false }}
      linking={noAddresses}
    >
      <RootSwitch routes={routes} initialRouteName={initialRouteName} />
    </NavigationContainer>
  );
}

/** Edge to edge the status bar has no ground of its own. */
function StatusBarGround({ color }: { color: string }) {
  useEffect(() => {
    screen.setBarTranslucent(true);
    screen.setBarColor(color, true);
    screen.setBarStyle(isColorDark(color) ? 'light-content' : 'dark-content', true);
  }, [color]);
  return <View style={{ height: STATUS_BAR_HEIGHT, backgroundColor: color }} />;
}

/** Whether the frame around the navigators stays as it is; they build themselves anew when they have to. */
function isSameFrame(before: ContainerValues, now: ContainerValues): boolean {
  const { shouldComponentUpdate } = getExternalCodeSetup().navigationApi;
  const answer = shouldComponentUpdate(
    before,
    now,
    { menu: before.menuSettings.menu },
    { menu: now.menuSettings.menu },
  );
  return typeof answer === 'boolean' ? !answer : before.config.hash === now.config.hash;
}

interface Props {
  ioOptions: Dependencies;
}

type ContainerProps = Props & ContainerValues;

const Container = memo(function Container({ ioOptions: { navigationService }, ...values }: ContainerProps) {
  const isViewingAs = useAppSelector(state => state.user.isViewingAsUserId !== null);
  const { bottomTabsBg, androidStatusBgColor } = globalStyle(values.config.styles).colors;
  const Ground = isAndroidEdgeToEdge ? SafeAreaView : View;
  const Insets = isAndroidEdgeToEdge ? PageInsets : Fragment;
  return (
    <ScreenPropsProvider screenProps={screenPropsOf(values)}>
      {isAndroidEdgeToEdge ? <StatusBarGround color={androidStatusBgColor} /> : null}
      <Ground style={styles.screen} edges={['bottom']}>
        <ImageCollectionModalProvider>
          <CoveredPage>
            <PressGuard depth={() => getDepth(navigationService.getNavigator()?.getRootState())}>
              <Insets>
                <Navigation service={navigationService} />
              </Insets>
            </PressGuard>
          </CoveredPage>
          {isViewingAs ? <ViewAsRestoreButton t={t} /> : null}
          <ImageCollectionModalConsumer />
          <PortalHost name="auth-modal" />
          <PortalHost name="advanced-search" />
          <PortalHost name="portal-scrollable-modal" />
          <Android15NavigationBar backgroundColor={bottomTabsBg || '#fff'} />
        </ImageCollectionModalProvider>
      </Ground>
    </ScreenPropsProvider>
  );
}, isSameFrame);

type Wrapper = (component: ComponentType<never>) => ComponentType<never>;

const within =
  (Provider: ComponentType<{ children?: ReactNode }>): Wrapper =>
  Screen => {
    const Inner = Screen as ComponentType<object>;
    return function Within(props: object) {
      return (
        <Provider>
          <Inner {...props} />
        </Provider>
      );
    };
  };

const below =
  (Cover: ComponentType<Props>): Wrapper =>
  Screen => {
    const Inner = Screen as ComponentType<Props>;
    return function Below(props: Props) {
      return (
        <>
          <Inner {...props} />
          <Cover ioOptions={props.ioOptions} />
        </>
      );
    };
  };

const given =
  (useValues: () => object): Wrapper =>
  Screen => {
    const Inner = Screen as ComponentType<object>;
    return function Given(props: object) {
      return <Inner {...props} {...useValues()} />;
    };
  };

/** Functions are made anew each time, of values that stand beside them. */
const isSameRecord = (before: object, now: object): boolean =>
  Object.entries(now).every(
    ([name, value]) => typeof value === 'function' || Reflect.get(before, name) === value,
  );

/** A customer's own wrappers hear of every value; the frame alone would be drawn anew for nothing. */
let hasOwnWrappers = false;

function useContainerValues() {
  const dispatch = useAppDispatch();
  const isSame = hasOwnWrappers ? isSameRecord : isSameFrame;
  return { ...useAppSelector(selectContainerValues, isSame), dispatch };
}

/** The first is outermost. What a customer's code adds at the end is given all that the others give. */
const wrappers: readonly Wrapper[] = [
  within(AuthModalHost),
  within(FilterSheetHost),
  below(({ ioOptions }) => <OutsideLinks navigationService={ioOptions.navigationService} />),
  given(useContainerValues),
  given(() => ({ t })),
  withBuildConfig,
  below(() => (
    <LayerBoundary>
      <StoreToasts />
    </LayerBoundary>
  )),
];

const wrap = () =>
  wrapped<Props>(Container, wrappers, own => {
    const all = getExternalCodeSetup().navigationApi.composeHocs(own);
    hasOwnWrappers = all.some(wrapper => !own.includes(wrapper));
    return all;
  });

let Wrapped: ComponentType<Props> | undefined;

/** The app behind the start: navigators made of the site's menu, and everything that lies over all screens. */
export function AppWithNavigationState(props: Props) {
  // With the first drawing: the customer's code has run by then.
  const [Root] = useState(() => (Wrapped ??= wrap()));
  return <Root {...props} />;
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
