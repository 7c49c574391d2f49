import { inject, Injectable } from '@angular/core';
import {
  catchError,
  defaultIfEmpty,
  distinctUntilChanged,
  ignoreElements,
  map,
  merge,
  type Observable,
  of,
  startWith,
  switchMap,
} from 'rxjs';
import { memberAt } from '#base/member-at';
import { isPlainObject, isSame } from '#base/same';
import { CallFailure } from '#core/calls/failure';
import type { Init } from '#core/domains/page';
import { UnknownName } from '#core/domains/registry';
import type { PreparedWidget } from '../metadata/prepare';
import { FdmApiService } from '../providers/fdm-api-service';
import { FdmService } from '../stores/fdm-service';
import type { FailureReport, Instructions } from './binding';
import { Failures } from './failures';
import type { PageFrame } from './page-frame';

/** What a block has to show. "off": it is not offered, or its source has nothing. */
export type Content =
  | { readonly status: 'off' | 'waiting' }
  | { readonly status: 'bound'; readonly value: object }
  | { readonly status: 'failed'; readonly code: string };

const off: Content = { status: 'off' };
const waiting: Content = { status: 'waiting' };

/** Where the values of blocks come from: a provider, the domain store, or the page around their page. */
@Injectable({ providedIn: 'root' })
export class BlockSource {
  private readonly providers = inject(FdmApiService);
  private readonly store = inject(FdmService);
  private readonly failures = inject(Failures);

  /** Never fails. A block that is not offered asks for no values. */
  contentOf(block: PreparedWidget, frame: PageFrame): Observable<Content> {
    const { canActivate } = block['layout-lifecycle'];
    if (!canActivate) return block.disabled ? of(off) : this.filled(block, frame);
    return this.providers.getData(canActivate, [{ id: block.id }]).pipe(
      map(Boolean),
      catchError((error: unknown) => {
        this.failures.log(`CE:Render:${frame.layoutId}--${block.id}`, error);
        return of(false);
      }),
      startWith(!block.disabled),
      distinctUntilChanged(),
      switchMap((isOffered) => (isOffered ? this.filled(block, frame) : of(off))),
    );
  }

  /** The values as they come. */
  valuesOf(init: Init, frame: PageFrame): Observable<unknown> {
    const { $metadata$, inheritData } = frame;
    if (init.type === 'inherit') {
      const { field, otherwise } = init;
      return inheritData.pipe(
        map((entry) => (field === undefined ? entry : memberAt(entry, field))),
        switchMap((given) => (otherwise && !given ? this.valuesOf(otherwise, frame) : of(given))),
      );
    }
    if (init.type === 'static') return of(init.value);
    if (init.type === 'fdm-service') {
      const { into, 'service-name-method': method } = init;
      return this.providers
        .getData(method, [{ $metadata$ }])
        .pipe(map((value) => (into && value !== undefined && value !== null ? { [into]: value } : value)));
    }

    const { 'bind-scope': scope } = init;
    const actions = (init.actions ?? []).map(({ action, payload }) => {
      const [slice = '', name = ''] = action.split(':');
      return this.store.run(slice, name, isPlainObject(payload) ? { ...payload, $metadata$ } : payload);
    });
    const values = this.store.sharedStore().pipe(
      map((state) => (scope === undefined ? state : memberAt(state, scope))),
      distinctUntilChanged(isSame),
    );
    // An action that fails would leave the placeholder there for ever.
    const failures = merge(...actions).pipe(ignoreElements());
    const isThere = scope === undefined ? of(true) : this.store.prepare(scope.replace(/\..*/, ''));
    return isThere.pipe(switchMap(() => merge(failures, values)));
  }

  private filled(block: PreparedWidget, frame: PageFrame): Observable<Content> {
    const { init } = block['layout-lifecycle'];
    if (!init) return of({ status: 'bound', value: {} });
    return this.valuesOf(init, frame).pipe(
      distinctUntilChanged((before, now) => readsAlike(block, before, now)),
      map((value): Content => {
        // The store may get it yet, or again.
        if (value === undefined && init.type === 'fdm-redux') return waiting;
        if (typeof value !== 'object' || value === null) return off;
        const { statusCode, template = '' }: FailureReport = value;
        // Until the source says otherwise.
        if (statusCode === 1 && Object.hasOwn(block.widgetOnFailure, template))
          return { status: 'failed', code: template };
        return isIncomplete(value, block, init) ? waiting : { status: 'bound', value };
      }),
      defaultIfEmpty(off),
      catchError((error: unknown) => {
        this.failures.log(`CE:FDM-Binding:${frame.layoutId}--${block.id}`, error);
        // Another try would change nothing.
        if (error instanceof UnknownName) return of(off);
        return of<Content>({ status: 'failed', code: error instanceof CallFailure ? error.customCode : '' });
      }),
      startWith(waiting),
    );
  }
}

/** What any block reads of a record, beside what it names itself. */
const usual: readonly (keyof Instructions)[] = [
  '_addClass',
  '_removeClass',
  'broadcastTooltip',
  'celebratoryTheme',
  'disableComponent',
  'dropWidget',
  'hiddenConfig',
  'kvPayload',
  'statusCode',
  'template',
  'tooltipConfig',
];

/**
 * Whether the store has changed only where the block reads nothing. Bound again, its widgets would lose what the
 * customer has set in them since.
 */
function readsAlike(
  { viewmode, 'layout-lifecycle': lifecycle }: PreparedWidget,
  before: unknown,
  now: unknown,
) {
  const { init, isMapComplete, responseMapper = {}, metaBinding = {} } = lifecycle;
  if (init?.type !== 'fdm-redux' || !isMapComplete || viewmode) return false;
  // A first record ends the wait, whatever it holds.
  if (!isPlainObject(before) || !isPlainObject(now)) return false;
  const mapped = Object.values(responseMapper).flatMap((paths) => Object.values(paths));
  const read = [...usual, ...Object.values(metaBinding), ...mapped, init['shimmer-parameter'] ?? ''];
  return read.every((path) => isSame(memberAt(before, path), memberAt(now, path)));
}

function isIncomplete(value: object, { shimmerOnEmpty = false }: PreparedWidget, init: Init): boolean {
  const awaited = init.type === 'fdm-redux' ? init['shimmer-parameter'] : undefined;
  if (Array.isArray(value) && value.length === 0) return shimmerOnEmpty;
  return awaited !== undefined && !memberAt(Array.isArray(value) ? value[0] : value, awaited);
}
