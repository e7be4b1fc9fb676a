import { hookApi } from '../define';

/** The form with the member's own sign-in data. */
export const createLoginInfoScreenHooksApi = () =>
  hookApi({}, { isEmailInputEditable: true }, api => ({
    disableEmailInput() {
      api.isEmailInputEditable = false;
    },
  }));
