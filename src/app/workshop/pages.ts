import { type ComponentType, lazy } from 'react';

/** Pages of the workshop by their names. Each loads when it is opened. */
export const pages: Readonly<Record<string, ComponentType>> = {
  Components: lazy(() => import('./ComponentsPage')),
  Content: lazy(() => import('./ContentPage')),
  Lists: lazy(() => import('./ListsPage')),
  Headers: lazy(() => import('./HeadersPage')),
  Posts: lazy(() => import('./PostsPage')),
  Questions: lazy(() => import('./QuestionsPage')),
  Services: lazy(() => import('./ServicesPage')),
  Styles: lazy(() => import('./StylesPage')),
};
