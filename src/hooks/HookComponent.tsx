import { type ComponentType, memo, type ReactNode } from 'react';

/** What the app has to hand over: every property that the slot names, of the type where the slot fixes one. */
type Given<P> = [P] extends [never]
  ? Record<string, unknown>
  : { [K in keyof P]: [NonNullable<P[K]>] extends [never] ? unknown : P[K] };

type Props<C extends object, D extends object> = {
  Custom?: ComponentType<C> | null;
  Default?: ComponentType<D> | null;
  children?: ReactNode;
} & Given<C> &
  D;

function DrawnComponent<C extends object, D extends object>(props: Props<C, D>): ReactNode {
  const { Custom, Default, children, ...rest } = props;
  const Component = (Custom ?? Default) as ComponentType<object> | null | undefined;
  if (!Component) return null;
  return children === undefined ? <Component {...rest} /> : <Component {...rest}>{children}</Component>;
}

/** Draws the customer's component in place of the app's own, with the same properties. */
export const HookComponent = memo(DrawnComponent) as typeof DrawnComponent;
