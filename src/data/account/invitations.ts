import { mapped, type Outcome, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { as, request } from "../http/request";
import { record, text } from "../record";
import { myInviteCode, registeredInviteCode } from "./account-values";
import { box } from "./session";

const InviteCode = record({ inviteCode: text.required() });

const loadCode = async (url: string, hasOwnRefusals = false): Promise<Outcome<string>> =>
  mapped(await request({ url, hasOwnRefusals, read: as(InviteCode) }), ({ inviteCode }) => inviteCode);

export const invitations = {
  /** The user's own code, to pass on. It stays the same. */
  async ownCode(): Promise<Outcome<string>> {
    const known = box().get(myInviteCode);
    if (known) return succeeded(known);
    const loaded = await loadCode(api`me/invite_token`);
    if (loaded.ok) box().put(myInviteCode, loaded.value);
    return loaded;
  },

  /** The code of the campaign that led to this device; refused where there is none. */
  campaignCode: () => loadCode(api`pages/campaign_code`, true),

  /**
   * Names who has invited the user. `isNew` is false where the user has named somebody before, who then stays. Refused
   * with 420 when there is no such code.
   */
  async register(inviteCode: string): Promise<Outcome<{ isNew: boolean }>> {
    const registered = await request({
      method: "POST",
      url: api`me/invite_token`,
      body: { inviteCode },
      success: [200, 202],
      read(reply) {
        const found = InviteCode.fromJson(reply.json);
        return found && { ...found, isNew: reply.status === 202 };
      },
    });
    if (registered.ok) box().put(registeredInviteCode, registered.value.inviteCode);
    return registered;
  },
};
