import { hookApi, slot, step } from '../define';

/** The small player that stays while the member moves on. */
export const createTrackPlayerApi = () =>
  hookApi(
    {
      showAcrossScreens: false,
      controllerIconRenderer: slot<''>(),
      miniControllerMenuRenderer: slot<'config toggleMenu closePlayer currentTrackId'>(),
      // The app doesn't read the others.
      musicControllerRenderer: slot(),
      musicControllerMiniRenderer: slot(),
    },
    { componentDidMount: step<() => void>(), componentWillUnmount: step<() => void>() },
    api => ({
      onComponentDidMount(run: () => void) {
        api.componentDidMount = run;
      },
      onComponentWillUnmount(run: () => void) {
        api.componentWillUnmount = run;
      },
    }),
  );
