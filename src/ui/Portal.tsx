/*
 * Lets a component hand its children to a named host elsewhere in the tree, which draws them in
 * its own place. A portal writes its children into a registry after it renders, the registry tells
 * its listeners, and the hosts subscribed to it read their map again. Provider, portals and hosts
 * meet through the registry in the context.
 */
import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useId,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';

import { LayerBoundary } from '@/navigation/ScreenBoundary';

/** What is drawn in each host, by the portal that sends it. */
class PortalRegistry {
  private readonly hosts = new Map<string, ReadonlyMap<string, ReactNode>>();
  private readonly listeners = new Set<() => void>();

  subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  contentOf = (host: string) => this.hosts.get(host);

  draw(host: string, portal: string, content: ReactNode) {
    // Builds a new map rather than changing the old one: useSyncExternalStore compares by identity
    // and would miss a change in place. A portal that redraws keeps its place in the order.
    this.hosts.set(host, new Map(this.hosts.get(host)).set(portal, content));
    for (const tell of this.listeners) tell();
  }

  remove(host: string, portal: string) {
    const rest = new Map(this.hosts.get(host));
    rest.delete(portal);
    this.hosts.set(host, rest);
    for (const tell of this.listeners) tell();
  }
}

const PortalContext = createContext<PortalRegistry>(new PortalRegistry());

export function PortalProvider({ children }: { children?: ReactNode }) {
  const [registry] = useState(() => new PortalRegistry());
  return <PortalContext value={registry}>{children}</PortalContext>;
}

const usualHost = 'root';

/** Draws its children in the host of that name, above everything that lies below the host. */
export function Portal({ hostName = usualHost, children }: { hostName?: string; children?: ReactNode }) {
  const registry = useContext(PortalContext);
  const id = useId();
  // Has no dependency list, so the host gets the children of the latest render.
  useLayoutEffect(() => registry.draw(hostName, id, children));
  // Kept apart from the drawing, so a redraw doesn't remove the content first. When the host name
  // changes, this clears the old host.
  useEffect(() => () => registry.remove(hostName, id), [registry, hostName, id]);
  return null;
}

export function PortalHost({ name = usualHost }: { name?: string }) {
  const registry = useContext(PortalContext);
  const read = () => registry.contentOf(name);
  const content = useSyncExternalStore(registry.subscribe, read, read);
  return [...(content ?? [])].map(([id, node]) => <LayerBoundary key={id}>{node}</LayerBoundary>);
}
