import { field, hookApi } from '../define';

/** Functions that run once while the app starts, before anything is drawn. */
export const createIndexJsApi = () =>
  hookApi({}, { indexJsFunctions: field<(() => void)[]>([]) }, api => ({
    addIndexJsFunction(run: () => void) {
      api.indexJsFunctions.push(run);
    },
  }));
