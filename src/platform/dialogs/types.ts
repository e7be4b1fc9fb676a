export interface DialogButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?(): void;
}

export interface Choices {
  title?: string;
  message?: string;
  options: readonly string[];
  cancelIndex?: number;
  destructiveIndex?: number;
  tintColor?: string;
}

export interface Question {
  title: string;
  initial?: string;
  ending?: string; // shown after the text, and no part of it
  ok: string;
  cancel: string;
}

export interface Dialogs {
  alert(
    title: string,
    message?: string | null,
    buttons?: readonly DialogButton[], // none: one that says "OK" in the member's language
    options?: { cancelable?: boolean; onDismiss?(): void },
  ): void;
  /**
   * An alert that can be taken back by what it answers with: a phone's own stays until a button is pressed. `then`
   * follows if it hadn't been answered yet.
   */
  ask(title: string, message: string, buttons: readonly DialogButton[]): (then?: () => void) => void;
  /** Tells of a refused permission and offers the way to the app's page in the system settings. */
  openSettingsAlert(title: string, message?: string): void;
  prompt(question: Question): Promise<string | null>; // null: cancelled
  choose(choices: Choices): Promise<number>; // dismissed: cancelIndex, which may lie outside the list; without one -1
  toast(text: string): void; // Android's short toast; on iOS the app draws its own
}
