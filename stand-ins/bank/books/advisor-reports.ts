/** The reports that advisers have made of what a relationship has invested. */
import { randomUUID } from 'node:crypto';
import type { Day } from '#base/days';
import { remember } from '../sessions';
import type { Relationship } from './records';

/** From one evaluation of a portfolio to a later one. */
export interface Span {
  readonly fromDate: Day;
  readonly toDate: Day;
}

interface Report extends Span {
  readonly id: string;
  /** It takes a while to make one. */
  readyAt: number;
}

/** Milliseconds. */
const takes = 60_000;

const written = remember((_: Relationship): { reports?: Report[] } => ({}));

const reportOn = (span: Span, readyAt: number): Report => ({ ...span, id: randomUUID(), readyAt });

/** The latest first. By himself, the adviser has made one of each of the latest two spans. */
export const reportsOf = (relationship: Relationship, spans: readonly Span[]): readonly Report[] =>
  (written(relationship).reports ??= spans.slice(0, 2).map((span) => reportOn(span, 0)));

export const isReady = ({ readyAt }: Report): boolean => readyAt <= Date.now();

/** In place of an older one of the same days. */
export function makeReport(relationship: Relationship, { fromDate, toDate }: Span): void {
  const others = (written(relationship).reports ?? []).filter(
    (one) => one.fromDate !== fromDate || one.toDate !== toDate,
  );
  written(relationship).reports = [reportOn({ fromDate, toDate }, Date.now() + takes), ...others];
}

/** The adviser is done with all that he has been asked for. */
export function finishReports(relationship: Relationship): void {
  for (const report of written(relationship).reports ?? []) report.readyAt = 0;
}
