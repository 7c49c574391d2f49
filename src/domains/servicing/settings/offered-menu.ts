import { inject, Injectable } from '@angular/core';
import { catchError, combineLatest, firstValueFrom, from, map, type Observable, of } from 'rxjs';
import { PhoneWallet } from '#business/cards/phone-wallet';
import { BankService } from '#core/calls/bank-service';
import { DomainRegistry } from '#core/domains/registry';
import { CommonService } from '#core/market/common-service';
import { RuleService } from '#core/market/rule-service';
import { segments as allSegments } from '#core/market/segments';
import { AppStore } from '#core/stores/app-store';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import { entries, type EntryId, entryOf, isEntryId, type WayOut } from './entries';
import type { Landing } from './investment-landing';
import { entriesBelow, getProfileSettingsMenuRecursivly, type MenuItem, menuRulesIn } from './menu';

/** By the link of a feature's pages, or out of the design system. */
type Target =
  | { readonly link: string; readonly wayOut?: undefined }
  | { readonly wayOut: WayOut; readonly link?: undefined };

/** An entry that the customer can open now. */
export interface Offered {
  readonly id: EntryId;
  /** Its words among the market's texts. */
  readonly titleTextKey?: string;
  readonly descTextKey?: string;
  /** The part of the menu in which it stands. */
  readonly section: string;
  readonly target: Target;
  /** The step-up before it, by the name of its screen. Empty: the market wants one, and names none. */
  readonly mfaPagename?: string;
  /** For analytics, where the market says so. */
  readonly sectionId?: string;
  readonly labelContent?: string;
}

export interface OfferedMenu {
  readonly sections: readonly MenuItem[];
  /** All that the sections hold, in the order of the menu. */
  readonly offered: readonly Offered[];
  readonly quickAccess: readonly string[];
}

type Entry = ReturnType<typeof entryOf>;

/** Puts together what the market's menu has for the customer, and what the app can open. */
@Injectable({ providedIn: 'root' })
export class OfferedMenus {
  private readonly rules = inject(RuleService);
  private readonly registry = inject(DomainRegistry);
  private readonly common = inject(CommonService);
  private readonly store = inject(AppStore);
  private readonly ktHelper = inject(KtHelperService);
  private readonly bank = inject(BankService);
  private readonly wallet = inject(PhoneWallet);

  /** What neither the profile nor the market's rules say of an entry. */
  private readonly questions: Readonly<Partial<Record<EntryId, () => Observable<boolean>>>> = {
    source_of_wealth: () => this.checkSOWMenuDisplay(),
    phone_wallet: () => this.wallet.takesDebitCards(),
  };

  /** Fails when the market's menu can't be had. */
  load(): Observable<OfferedMenu> {
    const document = this.rules.getRuleInfo('settingsMenu', 'settingsMenu', '', 'settingsMenu');
    return combineLatest([document.pipe(map(menuRulesIn)), from(this.findTargets())]).pipe(
      map(([{ sectionList = [], disableCustomerMenu, quickAccess }, targets]) => {
        const customerType = this.common.customerType ?? '';
        const sections = getProfileSettingsMenuRecursivly(sectionList, {
          customerType,
          isEnableMenu: (id) => targets.has(id),
          hidden: disableCustomerMenu?.[customerType],
        });
        const offered = sections.flatMap((section) =>
          entriesBelow(section).flatMap(({ id, isMFA, mfaPagename, ...item }) => {
            const target = targets.get(id);
            if (!target || !isEntryId(id)) return [];
            return {
              id,
              titleTextKey: item.titleTextKey,
              descTextKey: item.descTextKey,
              section: section.id,
              target,
              mfaPagename: isMFA ? (mfaPagename ?? '') : undefined,
              sectionId: item.sectionId,
              labelContent: item.labelContent,
            };
          }),
        );
        return { sections, offered, quickAccess: quickAccess?.[customerType] ?? [] };
      }),
    );
  }

  private async findTargets(): Promise<ReadonlyMap<string, Target>> {
    const ids = Object.keys(entries).filter(isEntryId);
    const targets = await Promise.all(ids.map((id) => this.targetOf(id)));
    return new Map(ids.flatMap((id, index) => (targets[index] ? [[id, targets[index]]] : [])));
  }

  private async targetOf(id: EntryId): Promise<Target | undefined> {
    const entry = entryOf(id);
    const { landing } = this;
    if (!this.isFor(entry, landing)) return undefined;
    const link = typeof entry.link === 'function' ? entry.link(landing) : entry.link;
    if (link && (await this.registry.has('links', link))) {
      const answer = this.questions[id]?.() ?? of(true);
      return (await firstValueFrom(answer, { defaultValue: false })) ? { link } : undefined;
    }
    const wayOut = this.wayOutOf(entry, landing);
    return wayOut && { wayOut };
  }

  /** By whom he is, and by what his market has. */
  private isFor({ rule, needs, segments, isFor }: Entry, { segment }: Landing): boolean {
    const { functionsEligible } = this.store.getGlobalConfig();
    if (rule && !this.common.getFeatureRuleByKey(rule)) return false;
    if (needs && !functionsEligible[needs]) return false;
    if (segments && !segments.includes(segment)) return false;
    return !isFor || isFor(this.store.getCustomerProfile() ?? {});
  }

  private wayOutOf(entry: Entry, landing: Landing): WayOut | undefined {
    const { native, digitalWealth, isDigital, screen, legacy } = entry;
    if (digitalWealth && isDigital?.(landing)) return digitalWealth;
    if (native && this.common.isCoreDashboardEnabled) return native;
    if (digitalWealth && landing.segment === allSegments.digitalWealth) return digitalWealth;
    return screen ?? (this.ktHelper.hasLegacyPages ? legacy : undefined);
  }

  private get landing(): Landing {
    return {
      rule: this.common.getFeatureRuleByKey.bind(this.common),
      lumoraRules: this.store.getGlobalConfig().getLumoraRules(),
      isKrqFlow: this.common.isKrqFlow,
      segment: this.common.getCustomerSegment(this.store.getCustomerProfile()?.customerSegment),
    };
  }

  /** The bank knows who has to say where his money comes from. */
  private checkSOWMenuDisplay(): Observable<boolean> {
    return this.bank.call('sourceOfWealth/inquiry').pipe(
      map((reply) => Boolean(reply.sourceOfWealthFlag)),
      catchError(() => of(false)),
    );
  }
}
