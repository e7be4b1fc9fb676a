import { type ComponentType, memo, type ReactNode } from 'react';

type Props = {
  Custom?: ComponentType<never> | null;
  Default?: ComponentType<never> | null;
  children?: ReactNode;
} & Record<string, unknown>;

/** Draws the customer's component in place of the app's own, with the same properties. */
export const HookComponent = memo(function HookComponent({ Custom, Default, children, ...rest }: Props) {
  const Component = (Custom ?? Default) as ComponentType<Record<string, unknown>> | null | undefined;
  if (!Component) return null;
  return children === undefined ? <Component {...rest} /> : <Component {...rest}>{children}</Component>;
});
