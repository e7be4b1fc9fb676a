import { hookApi, slot } from '../define';

/** In-app purchases. */
export const createInappProductsHooksApi = () =>
  hookApi(
    {
      /** Called like a function by the products screen, drawn as a component by a course's. */
      ProductsListComponent: slot(),
    },
    { IAPDisabledMessageComponent: slot() }, // read once
    api => ({
      setIAPAreDisabledComponent(component: typeof api.IAPDisabledMessageComponent) {
        api.IAPDisabledMessageComponent = component;
      },
    }),
  );
