import { Component, type ComponentType, memo, type ReactNode } from 'react';

import { orOwn, tellHookFault } from './faults';

/** What the app has to hand over: every property that the slot names, of the type where the slot fixes one. */
type Given<P> = [P] extends [never]
  ? Record<string, unknown>
  : { [K in keyof P]: [NonNullable<P[K]>] extends [never] ? unknown : P[K] };

type Props<C extends object, D extends object> = {
  Custom?: ComponentType<C> | null;
  Default?: ComponentType<D> | null;
  own?: ReactNode; // the app's part in place of `Default`, where it isn't given the same properties
  children?: ReactNode;
} & Given<C> &
  D;

interface BoundaryProps {
  hook: unknown;
  own: ReactNode;
  children: ReactNode;
}

/** Draws the app's own part from when on the customer's fails. */
export class HookBoundary extends Component<BoundaryProps, { hasFailed: boolean }> {
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override state = { hasFailed: false };
  override componentDidCatch(error: unknown) {
    tellHookFault(this.props.hook, error);
  }
  override render() {
    return this.state.hasFailed ? this.props.own : this.props.children;
  }
}

/** What a function of the customer's has made of a part; the part itself from when on that can't be drawn. */
export const drawnOrOwn = (hook: unknown, drawn: ReactNode, own: ReactNode): ReactNode =>
  !drawn || drawn === own ? (
    drawn
  ) : (
    <HookBoundary hook={hook} own={own}>
      {drawn}
    </HookBoundary>
  );

const Drawn = ({ draw }: { draw(): ReactNode }) => draw();

/** What a function of the customer's draws; the app's own part from when on that fails. */
export const HookDrawing = ({ hook, draw, own }: Omit<BoundaryProps, 'children'> & { draw(): ReactNode }) => (
  <HookBoundary hook={hook} own={own}>
    <Drawn draw={draw} />
  </HookBoundary>
);

export const drawnBy = <G,>(
  theirs: ((given: G) => ReactNode) | null | undefined,
  given: G,
  own: ReactNode,
): ReactNode => (theirs ? <HookDrawing hook={theirs} draw={() => theirs(given)} own={own} /> : own);

function DrawnComponent<C extends object, D extends object>(props: Props<C, D>): ReactNode {
  const { Custom, Default, own, children, ...rest } = props;
  const draw = (component: object | null | undefined) => {
    if (!component) return null;
    const Part = component as ComponentType<object>;
    return children === undefined ? <Part {...rest} /> : <Part {...rest}>{children}</Part>;
  };
  const ours = own ?? draw(Default);
  return Custom ? drawnOrOwn(Custom, draw(Custom), ours) : ours;
}

/** Draws the customer's component in place of the app's own, with the same properties, for as long as it can be drawn. */
export const HookComponent = memo(DrawnComponent) as typeof DrawnComponent;

/** The customer's component around the whole of a screen or of the app; the app's own from when on theirs fails. */
function inPlaceOf<P extends object>(Own: ComponentType<P>, Theirs: ComponentType<P>, hook: unknown) {
  return function InPlace(props: P) {
    return (
      <HookBoundary hook={hook} own={<Own {...props} />}>
        <Theirs {...props} />
      </HookBoundary>
    );
  };
}

type Screen = ComponentType<never> & { options?: unknown };

/** The customer's screen, with its options, in place of the app's own. */
export const replacedScreen = (own: Screen, theirs: Screen): Screen =>
  Object.assign(inPlaceOf(own as ComponentType<object>, theirs as ComponentType<object>, theirs), {
    options: theirs.options,
  });

type Wrapper = (component: ComponentType<never>) => ComponentType<never>;

/** The component within its wrappers, the first outermost; within the app's own alone from when on the customer's fail. */
export function wrapped<P extends object>(
  component: object,
  own: readonly Wrapper[],
  change: (own: readonly Wrapper[]) => readonly Wrapper[],
): ComponentType<P> {
  const within = (all: readonly Wrapper[]) =>
    all.reduceRight((inner, wrap) => wrap(inner), component as ComponentType<never>) as ComponentType<object>;
  const Own = within(own);
  const Theirs = orOwn(
    () => {
      const all = change(own);
      return all === own ? Own : within(all);
    },
    () => Own,
    'anything', // components are functions or objects
  )();
  return (Theirs === Own ? Own : inPlaceOf(Own, Theirs, change)) as ComponentType<P>;
}
