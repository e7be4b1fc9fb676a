import { buildConfig } from '@/config/build/buildConfig';
import { appCodeVersion } from '@/config/codeVersion';
import { crashes } from '@/platform/crashes';
import type { CrashClient } from '@/platform/crashes/types';

interface BuildFacts {
  bundleId: string;
  appName: string;
  fenwixAppUniqueId: string;
  branchName?: string;
  connectedSite: string;
}

let client: CrashClient | undefined;

export function initBagsnag({
  bundleId,
  appName,
  fenwixAppUniqueId,
  branchName,
  connectedSite,
}: BuildFacts): CrashClient {
  const { version: coreVersion } = appCodeVersion;
  client = crashes.start({
    user: { id: bundleId, name: fenwixAppUniqueId },
    metadata: { appDetails: { appName, connectedSite, branchName, coreVersion } },
    codeBundleId: coreVersion,
  });
  return client;
}

/** The one way to send a report. Without a started client nothing is sent. */
export const withBugSnag = <R>(report: (client: CrashClient) => R): R | undefined => client && report(client);

export function startCrashReports() {
  try {
    initBagsnag({
      bundleId: buildConfig.bundleid,
      appName: buildConfig.app_name,
      fenwixAppUniqueId: buildConfig.app_id,
      connectedSite: buildConfig.server_url,
      branchName: buildConfig.core_ref,
    });
  } catch {
    // Most builds have no account for reports.
  }
}

interface FailedRequest {
  response?: { status?: number };
  code?: unknown;
  message?: string;
}

/** A failed request carries its headers, and with them the member's token: only what it says goes out. */
function withoutRequest(error: unknown): unknown {
  if (error instanceof Error && !('response' in error) && !('request' in error)) return error;
  const { response, code, message } = (error ?? {}) as FailedRequest;
  return new Error([message ?? String(error), response?.status, code].filter(Boolean).join(' '));
}

/** For errors that nobody caught. */
export const reportCrash = (error: unknown) =>
  withBugSnag(({ notify }) => notify(withoutRequest(error), report => report.markUnhandled()));

export const reportError = (error: unknown, metadata?: object) =>
  withBugSnag(({ notify }) =>
    notify(withoutRequest(error), metadata && (report => report.addMetadata('app', metadata))),
  );
