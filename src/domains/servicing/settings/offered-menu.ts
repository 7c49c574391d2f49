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
import { entriesBelow, getProfileSettingsMenuRecursivly, type MenuItem, menuRulesIn } from './menu';

/** By the link of a feature's pages, or out of the design system. */
export type Target =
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
    const { rule, segments, isFor, link, native, digitalWealth, isDigital, screen, legacy } = entryOf(id);
    const profile = this.store.getCustomerProfile() ?? {};
    const segment = this.common.getCustomerSegment(profile.customerSegment);
    if (rule && !this.common.getFeatureRuleByKey(rule)) return undefined;
    if ((segments && !segments.includes(segment)) || (isFor && !isFor(profile))) return undefined;
    const config = this.store.getGlobalConfig();
    if (id === 'connect_Withus' && !config.functionsEligible.talvaneChatWithUs) return undefined;

    const landing = {
      rule: this.common.getFeatureRuleByKey.bind(this.common),
      lumoraRules: config.getLumoraRules(),
      isKrqFlow: this.common.isKrqFlow,
      segment,
    };
    const key = typeof link === 'function' ? link(landing) : link;
    if (key && (await this.registry.has('links', key))) {
      const answer = this.questions[id]?.() ?? of(true);
      return (await firstValueFrom(answer, { defaultValue: false })) ? { link: key } : undefined;
    }
    const wayOut =
      (isDigital?.(landing) && digitalWealth) ||
      (this.common.isCoreDashboardEnabled && native) ||
      (segment === allSegments.digitalWealth && digitalWealth) ||
      screen ||
      (this.ktHelper.hasLegacyPages && legacy);
    return wayOut ? { wayOut } : undefined;
  }

  /** The bank knows who has to say where his money comes from. */
  private checkSOWMenuDisplay(): Observable<boolean> {
    return this.bank.call('sourceOfWealth/inquiry').pipe(
      map((reply) => Boolean(reply.sourceOfWealthFlag)),
      catchError(() => of(false)),
    );
  }
}
