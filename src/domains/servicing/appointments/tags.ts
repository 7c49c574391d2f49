/*
 * Reports page views and actions of booking and cancelling to analytics, looking up the reported
 * name by its key.
 */
import type { AnalyticsEngine } from '#core/analytics/analytics-engine';

/** What is counted of booking and cancelling, by the names that the bank's analytics know. */
const RmAppointmentSiteCatalyst = {
  SITE_CATALYST_START: 'rm-appointment-start',
  SITE_CATALYST_STEP2: 'rm-appointment-step2',
  SITE_CATALYST_CHAT_ABOUT: 'rm-appointment-chat-about',
  SITE_CATALYST_COMPLETE: 'rm-appointment-complete',
  SITE_CATALYST_APPOINTMENTS: 'rm-appointment-appointments',
  SITE_CATALYST_CANCEL_START: 'rm-appointment-cancel-start',
  SITE_CATALYST_CANCEL_YES: 'rm-appointment-cancel-yes',
  SITE_CATALYST_CANCEL_NO: 'rm-appointment-cancel-no',
  SITE_CATALYST_ERROR: 'rm-appointment-error',
} as const;

/**
 * Taken from the map itself, so a key that is not in it fails to compile and a new entry is usable
 * at once.
 */
type Name = keyof typeof RmAppointmentSiteCatalyst;

export const tagPage = (analytics: AnalyticsEngine, name: Name): void =>
  analytics.triggerSiteCatalyst('PAGELOAD', { pageName: RmAppointmentSiteCatalyst[name] });

/**
 * An action carries its name as evarPageName, a page load as pageName.
 */
export const tagAction = (analytics: AnalyticsEngine, name: Name): void =>
  analytics.triggerSiteCatalyst('ACTION', { evarPageName: RmAppointmentSiteCatalyst[name] });
