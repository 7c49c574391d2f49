import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { LumoraPages } from '#core/app/lumora-pages';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { CommonService } from '#core/market/common-service';
import { AnimationService } from '#core/routing/animation-service';
import { home } from '#core/routing/home';
import { AppStore } from '#core/stores/app-store';
import { accountsIn, categories } from '#core/stores/customer-profile';
import { statementsPage } from '#domains/accounts/statements/public';
import { cardSettings } from '#domains/cards/card-settings/public';
import { bookAppointment, hasRelationshipManager } from '#domains/servicing/appointments/public';
import { approvalCorner } from '#domains/servicing/approvals/public';
import { contactDetailsPage } from '#domains/servicing/contact-details/public';
import { alertSettings, introduction } from '#domains/servicing/notifications/public';
import { type Feature, features, SecurityFeatures } from '../security-features';
import { SignOnWays } from '../sign-on-ways';
import { loadTexts } from '../texts';

declare module '#core/market/rule-service' {
  interface FeatureRules {
    /** Customers can sign with a certificate on their phone. */
    isESignatureEnabled: boolean;
  }
}

const path = 'postlogin/menu/settings100';

const targets: Readonly<Record<Feature, string>> = {
  biometrics: 'auth/TouchIDSettings',
  push: introduction,
  softToken: 'auth/DigipassSettings200',
};

/** What else the customer finds here. */
const services = [
  { name: 'contactDetails', icon: 'account', target: contactDetailsPage },
  { name: 'approvals', icon: 'tick', target: approvalCorner },
  { name: 'statements', icon: 'document', target: statementsPage },
  { name: 'cardSettings', icon: 'card', target: `${cardSettings}?from=settings` },
  { name: 'appointments', icon: 'calendar', target: bookAppointment },
] as const;

/** The settings menu. */
@Component({
  selector: 'security-settings',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Settings" (back)="goHome()" />
        <main class="page-body">
          @if (states.value; as states) {
            <div class="card">
              @for (feature of features; track feature) {
                @let isSetUp = states.setUp.includes(feature);
                @if (isSetUp || states.open.includes(feature)) {
                  @let icon = feature === 'biometrics' ? biometrics : feature;
                  <button
                    type="button"
                    list-row
                    [icon]="icon"
                    (click)="open(feature === 'push' && isSetUp ? alertSettings : targets[feature])"
                  >
                    {{ texts.features[icon] }}
                    <span end>{{ isSetUp ? texts.Lbl_On : texts.Lbl_Off }}</span>
                  </button>
                }
              }
              @if (hasESignature) {
                <button
                  type="button"
                  list-row
                  icon="shield"
                  (click)="openPage('LUMORA_CFCA_eSignSettingPage')"
                >
                  {{ texts.Lbl_ESignature }}
                </button>
              }
            </div>
            <card-section [title]="texts.Hdr_Services">
              <button type="button" list-row icon="card" (click)="openPage('managecards')">
                {{ texts.Lbl_ManageCards }}
              </button>
              @for (service of services; track service.name) {
                <button type="button" list-row [icon]="service.icon" (click)="open(service.target)">
                  {{ texts.services[service.name] }}
                </button>
              }
              <button type="button" list-row icon="settings" (click)="openPage('LUMORA_PROFILESETTINGS')">
                {{ texts.Lbl_AllSettings }}
              </button>
            </card-section>
            @if (states.open.length) {
              <zorv-button [text]="texts.Btn_SetUp" (onTapEmitter)="open('auth/FeatureList')" />
            }
          } @else {
            <loading-state [of]="states" [failure]="texts.Err_Load" />
          }
        </main>
      </zorv-page>
    }
  `,
  styles: `
    [end] {
      color: var(--ink-soft);
    }
  `,
})
export class Settings {
  private readonly animation = inject(AnimationService);
  private readonly pages = inject(LumoraPages);
  readonly texts$ = loadTexts('Settings100');
  private readonly security = inject(SecurityFeatures);
  readonly states = new Loading(() => this.security.look());
  readonly biometrics = inject(SignOnWays).biometrics;
  readonly features = features;
  readonly targets = targets;
  private readonly profile = inject(AppStore).getCustomerProfile();
  private readonly has: Partial<Record<(typeof services)[number]['name'], boolean>> = {
    cardSettings: accountsIn(this.profile, categories.cards).length > 0,
    appointments: hasRelationshipManager(this.profile),
  };
  readonly services = services.filter(({ name }) => this.has[name] !== false);
  readonly alertSettings = alertSettings;
  readonly hasESignature = inject(CommonService).getFeatureRuleByKey('isESignatureEnabled');

  open(target: string): void {
    this.animation.routingService('forward', path, target);
  }

  /** One of the design system's, by its link. */
  openPage(key: string): void {
    this.pages.navigateWithDeeplink(key);
  }

  goHome(): void {
    this.animation.routingService('backward', path, home, {
      replaceUrl: true,
    });
  }
}
