import { type Call, taken } from '../engine';
import type { Inside, Native } from '../inside';

/** A question that the system draws over the app. */
export interface Dialog {
  title: string;
  message: string;
  buttons: { text: string; press(): void }[];
}

type Button = [text: string, answer: () => void];
/** Shows a question, and gives the way to take it back. */
export type Ask = (title: string | undefined, message: string | undefined, buttons: Button[]) => () => void;

interface AndroidAlert {
  title?: string;
  message?: string;
  buttonPositive?: string;
  buttonNegative?: string;
  buttonNeutral?: string;
  items?: string[];
}
interface AppleAlert {
  title?: string;
  message?: string;
  buttons?: Record<string, string>[];
}
interface Sheet {
  title?: string;
  message?: string;
  options: string[];
}

/** What the system itself draws: alerts, choices, short messages, and its own questions about permissions. */
export function dialogs(inside: Inside) {
  const { system, disk } = inside;
  const shown: Dialog[] = [];
  const toasts: string[] = [];

  /** Each button once, and then it is gone. */
  const show: Ask = (title = '', message = '', buttons) => {
    const close = () => {
      if (shown.includes(dialog)) shown.splice(shown.indexOf(dialog), 1);
    };
    const dialog: Dialog = {
      title,
      message,
      buttons: buttons.map(([text, answer]) => ({
        text,
        press() {
          close();
          inside.later(answer);
        },
      })),
    };
    shown.push(dialog);
    return close;
  };

  const androidKeys = { buttonPositive: -1, buttonNegative: -2, buttonNeutral: -3 };
  const showAndroid = (given: AndroidAlert, _fail: Call, answer: Call) => {
    const alert = taken<AndroidAlert>(given);
    const buttons = Object.entries(androidKeys).flatMap(([name, key]) => {
      const text = alert[name as keyof typeof androidKeys];
      return text === undefined ? [] : [[text, () => answer('buttonClicked', key)] as Button];
    });
    show(alert.title, alert.message, buttons);
  };
  const showApple = (given: AppleAlert, answer: Call) => {
    const { title, message, buttons = [] } = taken<AppleAlert>(given);
    const all = buttons.flatMap(each => Object.entries(each));
    show(
      title,
      message,
      all.length > 0
        ? all.map(([id, text]) => [text, () => answer(id, '')])
        : [['OK', () => answer('0', '')]],
    );
  };
  const toast = (text: string) => void toasts.push(text);

  const ask = async (name: string) => {
    inside.note('asked for', name);
    const answer = disk.permissions.get(name) ?? true;
    disk.permissions.set(name, answer);
    return answer ? 'granted' : 'never_ask_again';
  };

  const modules: Record<string, Native> =
    system === 'android'
      ? {
          DialogManagerAndroid: {
            getConstants: () => ({ ...androidKeys, buttonClicked: 'buttonClicked', dismissed: 'dismissed' }),
            showAlert: showAndroid,
          },
          ToastAndroid: {
            getConstants: () => ({ SHORT: 0, LONG: 1, TOP: 49, BOTTOM: 81, CENTER: 17 }),
            show: toast,
            showWithGravity: toast,
            showWithGravityAndOffset: toast,
          },
          PermissionsAndroid: {
            checkPermission: async (name: string) => disk.permissions.get(name) ?? false,
            shouldShowRequestPermissionRationale: async () => false,
            requestPermission: ask,
            requestMultiplePermissions: async (names: string[]) =>
              Object.fromEntries(await Promise.all(Array.from(names, async name => [name, await ask(name)]))),
          },
        }
      : {
          AlertManager: { alertWithArgs: showApple },
          ActionSheetManager: {
            showActionSheetWithOptions: (given: Sheet, answer: Call) => {
              const { title, message, options } = taken<Sheet>(given);
              show(
                title,
                message,
                options.map((text, index) => [text, () => answer(index)]),
              );
            },
          },
        };
  return { modules, expo: {} as Record<string, Native>, shown, toasts, ask: show, askPermission: ask };
}
