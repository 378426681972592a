import { type Outcome, succeeded } from "~/core/outcome";
import { api } from "~/core/server-address";
import { request, sessionRequest } from "../http/request";
import type { Reply } from "../http/send";
import { record, text } from "../record";
import { box } from "../session/session";
import { myInviteCode, registeredInviteCode } from "./account-values";

const InviteCode = record({ inviteCode: text.required() });

/** An empty one is none. */
const readCode = ({ json }: Reply): string | null => InviteCode.fromJson(json)?.inviteCode || null;

export const invitations = {
  /** The user's own code, to pass on. It stays the same. */
  async ownCode(): Promise<Outcome<string>> {
    const known = box().get(myInviteCode);
    if (known) return succeeded(known);
    const loaded = await sessionRequest({ url: api`me/invite_token`, read: readCode });
    if (loaded.ok) box().put(myInviteCode, loaded.value);
    return loaded;
  },

  /** The code of the campaign that led to this device; refused where there is none. */
  campaignCode: (): Promise<Outcome<string>> => request({ url: api`pages/campaign_code`, read: readCode }),

  /**
   * Names who has invited the user. `isNew` is false where the user has named somebody before, who then stays. Refused
   * with 420 when there is no such code.
   */
  async register(inviteCode: string): Promise<Outcome<{ isNew: boolean }>> {
    const registered = await sessionRequest({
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
