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

// Android's short toast; iOS draws its own (7.132)
export interface Dialogs {
  // also exported as AppAlert (7.132)
  alert(
    title: string,
    message?: string | null,
    buttons?: readonly DialogButton[],
    options?: { cancelable?: boolean; onDismiss?(): void },
  ): void;
  openSettingsAlert(title: string, message?: string): void;
  prompt(question: { title: string; initial?: string; ok: string; cancel: string }): Promise<string | null>; // null: cancelled
  choose(choices: Choices): Promise<number>; // dismissed: cancelIndex, which may lie outside the list; without one -1
  toast(text: string): void;
}
