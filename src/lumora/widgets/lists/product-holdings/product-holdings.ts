/*
 * Draws nested groups from `products`: a heading for each product, a label for each of its
 * details, and a pair of texts for each line under that. The template calls `linesOf` for each
 * detail, which brings dated amounts and named holdings to one shape, so that a single block of
 * markup draws both. The class keeps no state of its own, so what shows follows from the inputs.
 */
import { Component, Input } from '@angular/core';
import { basics } from '../../core/basics';
import { LumoraWidgetBase } from '../../core/widget-base';

/**
 * Both lists are optional and may come together; the amounts then stand above the holdings.
 */
interface ProductDetail {
  readonly productName: string;
  readonly amount?: readonly { readonly date: string; readonly amount: string }[];
  readonly holdings?: readonly { readonly name: string; readonly value?: string }[];
}

interface HeldProduct {
  readonly productType: string;
  /** A description, and whether it shows. */
  readonly productDesc?: string;
  /**
   * This flag alone decides whether the description's label is drawn; a `productDesc` without it
   * stays hidden.
   */
  readonly productDescShow?: boolean;
  /**
   * Without details a product shows just its heading and, if asked for, its description.
   */
  readonly productDetails?: readonly ProductDetail[];
}

/** What the customer holds, by kind of product. */
@Component({
  selector: 'lumora-widget-basic-product-holdings',
  imports: [basics],
  template: `
    <div class="lv-groups" [lumoraAria]="a11yAria">
      @for (product of products; track $index) {
        <div class="lv-stack">
          <lumora-uiux-v2-label
            class="display-block lv-title"
            [class]="classes(hook('lvq-attr-product-title', $index), titleCss)"
            [contentValue]="product.productType"
            [variation]="topVariation ?? 'secondary'"
            [enableHtml]="enableHtml"
          />
          @if (product.productDescShow) {
            <lumora-uiux-v2-label
              class="display-block lv-note"
              [contentValue]="product.productDesc"
              [enableHtml]="enableHtml"
            />
          }
          @for (detail of product.productDetails; track $index) {
            <div class="lv-stack detail">
              <lumora-uiux-v2-label
                class="display-block"
                [class]="classes(hook('lvq-attr-product-cat', $index), middleLblCss)"
                [contentValue]="detail.productName"
                [variation]="middleVariation"
                [enableHtml]="enableHtml"
              />
              @for (line of linesOf(detail); track $index) {
                <div class="lv-pair" [class]="hook('lvq-attr-product-sub', $index)">
                  <lumora-uiux-v2-label
                    class="display-block lv-note"
                    [class]="subLabel1Css"
                    [contentValue]="line.name"
                    [variation]="subLabel1Variation"
                    [enableHtml]="enableHtml"
                  />
                  <lumora-uiux-v2-label
                    class="display-block lv-figure"
                    [class]="subLabel2Css"
                    [contentValue]="line.value"
                    [variation]="subLabel2Variation"
                    [enableHtml]="enableHtml"
                  />
                </div>
              }
            </div>
          }
        </div>
      }
    </div>
  `,
  styles: `
    .detail {
      padding-block: var(--space-2) var(--space-3);
      border-bottom: var(--hairline) solid var(--line);
    }
  `,
})
export class ProductHoldings extends LumoraWidgetBase<never> {
  @Input() products?: readonly HeldProduct[];
  /** The look of the kinds, of the products' names, and of the left and right texts under those. */
  @Input() topVariation?: string;
  @Input() titleCss?: string;
  /**
   * Goes to the label as it is, undefined included, whereas `topVariation` falls back to
   * 'secondary'.
   */
  @Input() middleVariation?: string;
  /**
   * Joined with a hook whose index counts the details of one product and starts at 0 again in the
   * next.
   */
  @Input() middleLblCss?: string;
  @Input() subLabel1Variation?: string;
  @Input() subLabel1Css?: string;
  @Input() subLabel2Variation?: string;
  @Input() subLabel2Css?: string;
  /** All texts are markup. */
  @Input() enableHtml?: boolean;

  /**
   * An amount's date becomes the name, so { date: '31 October', amount: 'USD 8,120.40' } gives {
   * name: '31 October', value: 'USD 8,120.40' }; holdings have that shape already and follow
   * unchanged. The length test is needed because an empty text has no `map` and the call would
   * throw. `holdings` does without it, as spreading an empty text adds nothing.
   */
  protected linesOf({ amount, holdings }: ProductDetail) {
    return [
      // Served pages write an empty text for a list that they lack.
      ...(amount?.length ? amount : []).map((entry) => ({ name: entry.date, value: entry.amount })),
      ...(holdings ?? []),
    ];
  }
}
