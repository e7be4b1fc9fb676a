/*
 * Calls one of two render functions directly instead of mounting it as a component, so hooks
 * inside them would belong to this component and differ with the condition.
 */
import type { ReactNode } from 'react';

interface Props<P> {
  condition: boolean;
  renderCondition(props: P & { children?: ReactNode }): ReactNode;
  renderDefault(props: P & { children?: ReactNode }): ReactNode;
  children?: ReactNode;
}

/** Puts its children into one of two wrappers. */
export const ConditionalComponent = <P extends object>({
  condition,
  renderCondition,
  renderDefault,
  ...props
}: Props<P> & P): ReactNode =>
  (condition ? renderCondition : renderDefault)(props as unknown as P & { children?: ReactNode });
